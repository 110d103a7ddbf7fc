import { msPerMinute } from '../../common/durations.ts';
import { DestroyRef, Service, computed, inject, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { CalendarDay } from '../../common/calendar-day.ts';
import { clockIn, dateIn } from '../../common/operator-day.ts';
import { readDay } from '../../common/read-day.ts';
import { AppVariables } from '../app-variables.ts';

/**
 * The day that it is where the operator is: everything is sold, delivered and listed by it. Only when the operator names
 * no time zone, it is that of the device. A page that stays open past midnight follows it.
 */
@Service()
export class Today {
  private readonly values = inject(AppVariables);
  private readonly looks = signal(0);
  readonly day = computed(
    () => {
      this.looks();
      return CalendarDay.of(this.clock(Date.now() + this.values.operatorAhead));
    },
    { equal: (one, other) => `${one}` === `${other}` },
  );
  /** Tells that a new day has begun. */
  readonly begins = toObservable(this.day).pipe(skip(1));

  constructor() {
    const look = () => this.looks.update((count) => count + 1);
    const watch = setInterval(look, msPerMinute);
    document.addEventListener('visibilitychange', look); // timers sleep with the device
    inject(DestroyRef).onDestroy(() => {
      clearInterval(watch);
      document.removeEventListener('visibilitychange', look);
    });
  }

  /** What the operator's clocks show at a moment: a date to be read and written as if it were here. */
  clock(moment: number): Date {
    return clockIn(this.values.operatorZone, moment);
  }

  /** The day that a date of a reply names; undefined when it names none. */
  dayOf(date: string | null | undefined): CalendarDay | undefined {
    return readDay(String(date ?? ''), (moment) => this.clock(moment));
  }

  /** A date of a reply on the same clocks. */
  read(date: string): Date {
    return dateIn(this.values.operatorZone, date);
  }
}
