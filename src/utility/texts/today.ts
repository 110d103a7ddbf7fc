import { msPerMinute } from '../../common/durations.ts';
import { DestroyRef, Service, computed, inject, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { CalendarDay } from '../../common/calendar-day.ts';
import { timeInZone, replyDateInZone } from '../../common/operator-day.ts';
import { readDay } from '../../common/read-day.ts';
import { AppVariables } from '../app-variables.ts';

/**
 * The day that it is where the operator is: everything is sold, delivered and listed by it. Only when the operator names
 * no time zone, it is that of the device. A page that stays open past midnight follows it.
 */
@Service()
export class Today {
  private readonly values = inject(AppVariables);
  private readonly ticks = signal(0);
  readonly day = computed(
    () => {
      this.ticks();
      return CalendarDay.of(this.operatorTime(Date.now() + this.values.operatorAhead));
    },
    { equal: (one, other) => `${one}` === `${other}` },
  );
  /** Tells that a new day has begun. */
  readonly changes = toObservable(this.day).pipe(skip(1));

  constructor() {
    const look = () => this.ticks.update((count) => count + 1);
    const watch = setInterval(look, msPerMinute);
    document.addEventListener('visibilitychange', look); // timers sleep with the device
    inject(DestroyRef).onDestroy(() => {
      clearInterval(watch);
      document.removeEventListener('visibilitychange', look);
    });
  }

  /** What the operator's clocks show at a moment: a date to be read and written as if it were here. */
  operatorTime(moment: number): Date {
    return timeInZone(this.values.operatorZone, moment);
  }

  /** The day that a date of a reply names; undefined when it names none. */
  dayOf(date: string | null | undefined): CalendarDay | undefined {
    return readDay(String(date ?? ''), (moment) => this.operatorTime(moment));
  }

  /** A date of a reply on the same clocks. */
  readDate(date: string): Date {
    return replyDateInZone(this.values.operatorZone, date);
  }
}
