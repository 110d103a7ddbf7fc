import { msPerDay } from '../../../common/durations.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';

/** The first or last day of a vacation. The customer has chosen it in the calendar, or the page has preset it. */
export interface VacationDay {
  day: CalendarDay;
  isFromCalendar: boolean;
}

/** The number of days, including the first and the last one. */
export const countDays = (start: CalendarDay, end: CalendarDay): number => Math.abs(+end - +start) / msPerDay + 1;

/**
 * Writes a day as "05-01-2027" if it was chosen in the calendar, and as "5-01-2027" if it was preset. Operators'
 * servers may rely on this difference.
 */
export function dayForRequest({ day, isFromCalendar }: VacationDay): string {
  const text = day.toDayFirstText('-');
  return isFromCalendar ? text : text.replace(/^0/, '');
}
