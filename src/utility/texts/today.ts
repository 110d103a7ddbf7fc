import { msPerMinute } from '../../common/durations.ts';
import { DestroyRef, Service, computed, inject, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { CalendarDay } from '../../common/calendar-day.ts';
import { timeInZone, replyDateInZone } from '../../common/operator-day.ts';
import { readDay } from '../../common/read-day.ts';
import { AppVariables } from '../app-variables.ts';

/**
 * Today's date in the operator's time zone, for sales, deliveries and lists. If the operator has set no time zone, the
 * date of the device is used. At midnight `day` changes, also while a page is open.
 */
@Service()
export class Today {
  private readonly values = inject(AppVariables);
  private readonly ticks = signal(0);
  readonly day = computed(
    () => {
      this.ticks();
      return CalendarDay.fromDate(this.operatorTime(Date.now() + this.values.serverClockAheadMs));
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

  /** Converts a moment into a date whose local day and time are those in the operator's time zone. */
  operatorTime(moment: number): Date {
    return timeInZone(this.values.operatorTimeZone, moment);
  }

  /** The day of a date in a reply; undefined if the text is no date. */
  dayOf(date: string | null | undefined): CalendarDay | undefined {
    return readDay(String(date ?? ''), (moment) => this.operatorTime(moment));
  }

  /** Reads a date of a reply. The local day and time of the result are those in the operator's time zone. */
  readDate(date: string): Date {
    return replyDateInZone(this.values.operatorTimeZone, date);
  }
}
