import { CalendarDay } from './calendar-day.ts';
import { dayFromRequest, dayForRequest } from './operator-day.ts';

const isoDatePattern = /^\d{4}-\d\d-\d\d(?:[T ]([\d:.]+))?(Z|[+-]\d\d:?\d\d)?$/i;
/**
 * Matches midnight and the last second of a day. A date with such a time means the whole day, so its time zone is
 * ignored.
 */
const wholeDayTimePattern = /^(00:00(:00)?|23:59:59)(\.\d+)?$/;
/**
 * Matches English dates such as "1/31/2027" and "Jan 31, 2027". Dates in other languages are not read, because
 * `new Date()` would misread them.
 */
const englishDatePattern = /^\d\d?\/\d\d?\/\d{4}|\b(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)/i;

/**
 * Reads the day from a date of a reply, such as "31/01/2027", "Jan 31, 2027", "/Date(1801353600000)/" or "2027-01-31",
 * which can also have a time and a time zone. A moment can fall on different days in different time zones, so
 * `toOperatorTime` converts it like `timeInZone`.
 */
export function readDay(text: string, toOperatorTime: (moment: number) => Date): CalendarDay | undefined {
  const [, milliseconds] = /\/Date\((-?\d+)/.exec(text) ?? [];
  const date = milliseconds ? (new Date(Number(milliseconds)).toJSON() ?? '') : text.trim();
  const [isoText, time, zone] = isoDatePattern.exec(date) ?? [];
  if (!isoText) return readWrittenDate(date);
  if (!zone || !time || wholeDayTimePattern.test(time)) return CalendarDay.parse(date);
  const moment = new Date(date);
  const requestDay = dayFromRequest(date); // some servers send days in the form that requests use
  if (!requestDay || dayForRequest(requestDay) === moment.toISOString()) return requestDay;
  return CalendarDay.fromUtc(toOperatorTime(+moment));
}

function readWrittenDate(date: string): CalendarDay | undefined {
  const day = CalendarDay.parseDayFirst(date.slice(0, 10));
  if (day || !englishDatePattern.test(date)) return day;
  const parsed = new Date(date.replace(/ (GMT|UTC).*$/, ''));
  return Number.isNaN(+parsed) ? undefined : CalendarDay.fromDate(parsed);
}
