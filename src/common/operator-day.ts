import { msPerMinute } from './durations.ts';
import { CalendarDay } from './calendar-day.ts';

/**
 * Requests contain a day as the moment when it begins in a time zone this far ahead of UTC, wherever the operator is.
 */
const minutesAheadOfUtc = 330;

/** Writes a day in the form that requests need. */
export const dayForRequest = (day: CalendarDay): string =>
  new Date(+day - minutesAheadOfUtc * msPerMinute).toISOString();

/** Reads a day from a request; undefined if it is invalid. */
export function dayFromRequest(moment: unknown): CalendarDay | undefined {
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

/** If the time zone is empty or unknown to the browser, that of the device is used. */
function formatIn(timeZone: string): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat('en', { ...parts, hourCycle: 'h23', timeZone: timeZone || undefined });
  } catch {
    return formatIn('');
  }
}

/** Converts a moment into a date whose local day and time are those in the given time zone. */
export function timeInZone(timeZone: string, moment: number): Date {
  if (Number.isNaN(+new Date(moment))) return new Date(NaN); // formatting an invalid date throws an error
  const format = formatIn(timeZone);
  const shown = Object.fromEntries(format.formatToParts(moment).map(({ type, value }) => [type, Number(value)]));
  return new Date(shown['year'], shown['month'] - 1, shown['day'], shown['hour'], shown['minute'], shown['second']);
}

/**
 * Reads a date of a reply and converts it with `timeInZone`. It may be written as "/Date(1735689600000)/" or with a
 * time zone. A date without a time zone is already in that of the operator.
 */
export function replyDateInZone(timeZone: string, date: string): Date {
  const [, instant] = /\/Date\((-?\d+)/.exec(date) ?? [];
  const moment = instant ? Number(instant) : /(Z|[+-]\d\d:\d\d)$/.test(date) ? Date.parse(date) : NaN;
  return Number.isNaN(moment) ? new Date(date) : timeInZone(timeZone, moment);
}
