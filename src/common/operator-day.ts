import { msPerMinute } from './durations.ts';
import { CalendarDay } from './calendar-day.ts';

/**
 * Requests contain a day as the moment at which it begins in a fixed time zone. That time zone is this many minutes
 * ahead of UTC.
 */
const minutesAheadOfUtc = 330;

/** Writes a day as requests need it: 31 January 2027 is "2027-01-30T18:30:00.000Z". */
export const dayForRequest = (day: CalendarDay): string =>
  new Date(+day - minutesAheadOfUtc * msPerMinute).toISOString();

/** Reads a day from a request; undefined if it is invalid. */
export function dayFromRequest(moment: unknown): CalendarDay | undefined {
  const time = typeof moment === 'string' ? Date.parse(moment) : NaN;
  return Number.isNaN(time)
    ? undefined
    : CalendarDay.parse(new Date(time + minutesAheadOfUtc * msPerMinute).toISOString());
}

const dateTimeFormat = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  second: 'numeric',
} as const;

/** Creates a formatter for a time zone. If the time zone is empty or unknown, the device's time zone is used. */
function createFormatter(timeZone: string): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat('en', { ...dateTimeFormat, hourCycle: 'h23', timeZone: timeZone || undefined });
  } catch {
    return createFormatter('');
  }
}

/**
 * Returns a `Date` whose `getDate()`, `getHours()` and so on return the day and time in the given time zone, instead of
 * the device's.
 */
export function timeInZone(timeZone: string, moment: number): Date {
  if (Number.isNaN(+new Date(moment))) return new Date(NaN); // formatting an invalid date throws an error
  const formatter = createFormatter(timeZone);
  const timeParts = Object.fromEntries(formatter.formatToParts(moment).map(({ type, value }) => [type, Number(value)]));
  return new Date(
    timeParts['year'],
    timeParts['month'] - 1,
    timeParts['day'],
    timeParts['hour'],
    timeParts['minute'],
    timeParts['second'],
  );
}

/**
 * Reads a date from a reply and converts it with `timeInZone`. A date without a time zone isn't converted, because it
 * is already in the time zone of the operator.
 */
export function replyDateInZone(timeZone: string, date: string): Date {
  const [, milliseconds] = /\/Date\((-?\d+)/.exec(date) ?? [];
  const moment = milliseconds ? Number(milliseconds) : /(Z|[+-]\d\d:\d\d)$/.test(date) ? Date.parse(date) : NaN;
  return Number.isNaN(moment) ? new Date(date) : timeInZone(timeZone, moment);
}
