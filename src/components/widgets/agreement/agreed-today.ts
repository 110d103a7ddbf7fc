import { inject, signal, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { Today } from '../../../utility/texts/today.ts';
import type { Agreement } from './agreement.ts';

/**
 * Returns today's date, for the terms of an agreement. If a term changes at midnight, for example because a chosen day
 * has passed, the agreement names it.
 */
export function agreedToday(agreement: () => Agreement): Signal<CalendarDay> {
  const today = inject(Today);
  const agreedDay = signal(today.day());
  const newDays = today.changes.pipe(takeUntilDestroyed());
  newDays.subscribe((day) => agreement().update(() => agreedDay.set(day)));
  return agreedDay.asReadonly();
}
