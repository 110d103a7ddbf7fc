import { msPerDay } from '../../../common/durations.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';

/** An end of a vacation. A day from the calendar leaves with two digits, any other one as it is. */
export interface VacationDay {
  day: CalendarDay;
  isPicked: boolean;
}

/** Both ends included. */
export const countDays = (start: CalendarDay, end: CalendarDay): number => Math.abs(+end - +start) / msPerDay + 1;

/** "5-01-2027", and "05-01-2027" for a picked one. */
export function sentDay({ day, isPicked }: VacationDay): string {
  const text = day.dayFirst('-');
  return isPicked ? text : text.replace(/^0/, '');
}
