import type { CalendarDay } from './calendar-day.ts';

/** Days in their order as the first and the last one of each unbroken row: "Mar 1 – Mar 6", not six days. */
export function daySpans(days: readonly CalendarDay[]): [first: CalendarDay, last: CalendarDay][] {
  const spans: [CalendarDay, CalendarDay][] = [];
  for (const day of days) {
    const span = spans.at(-1);
    if (span && +span[1].plus(1) === +day) span[1] = day;
    else spans.push([day, day]);
  }
  return spans;
}
