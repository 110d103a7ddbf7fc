import { CalendarDay } from './calendar-day.ts';

const msPerMinute = 60_000;
/** How far the operator's clocks are ahead of UTC, in minutes. */
const ahead = 330;

/** The moment at which a day begins where the operator is, as requests carry it. */
export const startOfDay = (day: CalendarDay): string => new Date(+day - ahead * msPerMinute).toISOString();

/** The operator's day on which a moment of a request falls; undefined when it names none. */
export function operatorDay(moment: unknown): CalendarDay | undefined {
  const time = typeof moment === 'string' ? Date.parse(moment) : NaN;
  return Number.isNaN(time) ? undefined : CalendarDay.parse(new Date(time + ahead * msPerMinute).toISOString());
}
