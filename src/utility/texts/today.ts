import { DestroyRef, Service, computed, inject, signal, untracked } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { CalendarDay } from '../../common/calendar-day.ts';
import { msPerMinute } from '../../common/durations.ts';
import { timeInZone, replyDateInZone } from '../../common/operator-day.ts';
import { readDay } from '../../common/read-day.ts';
import { AppVariables } from '../app-variables.ts';

/**
 * Today's date, which changes at midnight, also while a page is open. It also converts dates from replies to the time
 * zone that the application uses.
 */
@Service()
export class Today {
  private readonly values = inject(AppVariables);
  private readonly ticks = signal(0);
  /** The operator's time zone. If the operator has set none, it is the device's, which changes when customers travel. */
  readonly timeZone = computed(() => {
    this.ticks();
    return this.values.operatorTimeZone || new Intl.DateTimeFormat().resolvedOptions().timeZone;
  });
  readonly day = computed(
    () => {
      this.ticks();
      return CalendarDay.fromUtc(this.toOperatorTime(this.serverTime()));
    },
    { equal: (one, other) => `${one}` === `${other}` },
  );
  /** Fires after each change of `day`, but not with its first value. */
  readonly changes = toObservable(this.day).pipe(skip(1));

  constructor() {
    let timer: ReturnType<typeof setTimeout>;
    const waitForNextMinute = () => {
      timer = setTimeout(update, msPerMinute - (untracked(() => this.serverTime()) % msPerMinute));
    };
    const update = () => {
      clearTimeout(timer);
      this.ticks.update((count) => count + 1);
      waitForNextMinute();
    };
    waitForNextMinute();
    document.addEventListener('visibilitychange', update); // timers stop while the device sleeps
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', update);
    });
  }

  private serverTime(): number {
    return Date.now() + this.values.serverClockAheadMs;
  }

  /**
   * Returns what the operator's clocks show at a moment, as a `Date` whose UTC parts (`getUTCHours()` and so on) are the
   * day and time there.
   */
  toOperatorTime(moment: number): Date {
    return timeInZone(this.timeZone(), moment);
  }

  /** Reads the calendar day from a date in a reply. Returns undefined if the text is no date. */
  dayOf(date: string | null | undefined): CalendarDay | undefined {
    return readDay(String(date ?? ''), (moment) => this.toOperatorTime(moment));
  }

  /** Reads a date from a reply, and returns it like `toOperatorTime`. */
  readDate(date: string): Date {
    return replyDateInZone(this.timeZone(), date);
  }
}
