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
  hourCycle: 'h23',
} as const;

/** Formatters by time zone, because creating one is slow; undefined if the time zone is unknown. */
const formatters = new Map<string, Intl.DateTimeFormat | undefined>();

function createFormatter(timeZone: string): Intl.DateTimeFormat | undefined {
  try {
    return new Intl.DateTimeFormat('en', { ...dateTimeFormat, timeZone });
  } catch {
    return undefined;
  }
}

/**
 * Returns what the clocks show in a time zone, as a `Date` whose UTC parts (`getUTCHours()` and so on) are the day and
 * time there. Local parts (`getHours()`) can't hold every time: when summer time begins on the device, they skip an hour
 * that exists in other time zones. If the time zone is empty or unknown, the device's time zone is used.
 */
export function timeInZone(timeZone: string, moment: number): Date {
  const date = new Date(moment);
  if (Number.isNaN(+date)) return date; // formatting an invalid date throws an error
  if (timeZone && !formatters.has(timeZone)) formatters.set(timeZone, createFormatter(timeZone));
  const formatter = formatters.get(timeZone);
  if (!formatter) return new Date(moment - date.getTimezoneOffset() * msPerMinute);
  const text = formatter.format(date); // "1/31/2027, 18:05:00"
  const [month, day, year, hour, minute, second] = text.split(/\D+/).map(Number);
  return new Date(Date.UTC(year, month - 1, day, hour, minute, second));
}

/**
 * Reads a date from a reply, and returns it like `timeInZone`. A date without a time zone isn't converted, because it is
 * already in the time zone of the operator.
 */
export function replyDateInZone(timeZone: string, date: string): Date {
  const [, milliseconds] = /\/Date\((-?\d+)/.exec(date) ?? [];
  if (milliseconds) return timeInZone(timeZone, Number(milliseconds));
  const [, day, time = '00:00'] = /^(\d{4}-\d\d-\d\d)(?:[T ]([\d:.]+))?$/.exec(date) ?? [];
  if (day) return new Date(`${day}T${time}Z`);
  const hasZone = /(Z|[+-]\d\d:\d\d)$/.test(date);
  return timeInZone(hasZone ? timeZone : '', Date.parse(date));
}
