import type { CalendarDay } from './calendar-day.ts';

/** Joins consecutive days into spans with a first and a last day, as in "Mar 1 – Mar 6". The days must be sorted. */
export function daySpans(days: readonly CalendarDay[]): [first: CalendarDay, last: CalendarDay][] {
  const spans: [CalendarDay, CalendarDay][] = [];
  for (const day of days) {
    const lastSpan = spans.at(-1);
    if (lastSpan && +lastSpan[1].plus(1) === +day) lastSpan[1] = day;
    else spans.push([day, day]);
  }
  return spans;
}
