import { DestroyRef, Service, inject, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { CalendarDay } from './calendar-day.ts';

const minute = 60_000;

/** The day that it is here. A page that stays open past midnight follows it. */
@Service()
export class Today {
  private readonly known = signal(CalendarDay.today(), { equal: (one, other) => `${one}` === `${other}` });
  readonly day = this.known.asReadonly();
  /** Tells that a new day has begun. */
  readonly begins = toObservable(this.day).pipe(skip(1));

  constructor() {
    const look = () => this.known.set(CalendarDay.today());
    const watch = setInterval(look, minute);
    document.addEventListener('visibilitychange', look); // timers sleep with the device
    inject(DestroyRef).onDestroy(() => {
      clearInterval(watch);
      document.removeEventListener('visibilitychange', look);
    });
  }
}
