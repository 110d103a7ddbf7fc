import { msPerMinute } from './durations.ts';
import { CalendarDay } from './calendar-day.ts';

/** A day travels as the moment at which it begins so many minutes ahead of UTC, wherever the operator is. */
const minutesAheadOfUtc = 330;

/** A day of the operator's as requests carry it. */
export const startOfDay = (day: CalendarDay): string => new Date(+day - minutesAheadOfUtc * msPerMinute).toISOString();

/** The operator's day that a request names; undefined when it names none. */
export function operatorDay(moment: unknown): CalendarDay | undefined {
  const time = typeof moment === 'string' ? Date.parse(moment) : NaN;
  return Number.isNaN(time)
    ? undefined
    : CalendarDay.parse(new Date(time + minutesAheadOfUtc * msPerMinute).toISOString());
}

const parts = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  second: 'numeric',
} as const;

/** Without a time zone, or with one that this browser doesn't know, that of the device. */
function formatIn(timeZone: string): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat('en', { ...parts, hourCycle: 'h23', timeZone: timeZone || undefined });
  } catch {
    return formatIn('');
  }
}

/** What the clocks of a time zone show at a moment: a date that reads here as the moment does there. */
export function timeInZone(timeZone: string, moment: number): Date {
  if (Number.isNaN(+new Date(moment))) return new Date(NaN); // formats throw there
  const format = formatIn(timeZone);
  const shown = Object.fromEntries(format.formatToParts(moment).map(({ type, value }) => [type, Number(value)]));
  return new Date(shown['year'], shown['month'] - 1, shown['day'], shown['hour'], shown['minute'], shown['second']);
}

/** What they show at a date of a reply: "/Date(1735689600000)/", or one with a zone. Without a zone it comes from them. */
export function replyDateInZone(timeZone: string, date: string): Date {
  const [, instant] = /\/Date\((-?\d+)/.exec(date) ?? [];
  const moment = instant ? Number(instant) : /(Z|[+-]\d\d:\d\d)$/.test(date) ? Date.parse(date) : NaN;
  return Number.isNaN(moment) ? new Date(date) : timeInZone(timeZone, moment);
}
