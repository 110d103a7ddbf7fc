import { msPerMinute } from '../../common/durations.ts';
import { DestroyRef, Service, computed, inject, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { CalendarDay } from '../../common/calendar-day.ts';
import { timeInZone, replyDateInZone } from '../../common/operator-day.ts';
import { readDay } from '../../common/read-day.ts';
import { AppVariables } from '../app-variables.ts';

/**
 * Today's date in the operator's time zone. If the operator has set none, the device's time zone is used. At midnight
 * `day` changes, also while a page is open.
 */
@Service()
export class Today {
  private readonly values = inject(AppVariables);
  private readonly ticks = signal(0);
  readonly day = computed(
    () => {
      this.ticks();
      return CalendarDay.fromDate(this.toOperatorTime(Date.now() + this.values.serverClockAheadMs));
    },
    { equal: (one, other) => `${one}` === `${other}` },
  );
  /** Fires after each change of `day`, but not with its first value. */
  readonly changes = toObservable(this.day).pipe(skip(1));

  constructor() {
    const update = () => this.ticks.update((count) => count + 1);
    const timer = setInterval(update, msPerMinute);
    document.addEventListener('visibilitychange', update); // timers stop while the device sleeps
    inject(DestroyRef).onDestroy(() => {
      clearInterval(timer);
      document.removeEventListener('visibilitychange', update);
    });
  }

  /** Returns a `Date` whose `getDate()`, `getHours()` and so on return the day and time in the operator's time zone. */
  toOperatorTime(moment: number): Date {
    return timeInZone(this.values.operatorTimeZone, moment);
  }

  /** Reads the calendar day from a date in a reply. Returns undefined if the text is no date. */
  dayOf(date: string | null | undefined): CalendarDay | undefined {
    return readDay(String(date ?? ''), (moment) => this.toOperatorTime(moment));
  }

  /**
   * Reads a date from a reply. `getDate()`, `getHours()` and so on of the result return the day and time in the
   * operator's time zone.
   */
  readDate(date: string): Date {
    return replyDateInZone(this.values.operatorTimeZone, date);
  }
}
