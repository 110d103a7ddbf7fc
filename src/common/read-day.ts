import { CalendarDay } from './calendar-day.ts';
import { dayFromRequest, dayForRequest } from './operator-day.ts';

const isoDate = /^\d{4}-\d\d-\d\d(?:[T ]([\d:.]+))?(Z|[+-]\d\d:?\d\d)?$/i;
/**
 * Matches the first and the last second of a day. Such a time stands for the whole day, and its time zone is ignored.
 */
const wholeDay = /^(00:00(:00)?|23:59:59)(\.\d+)?$/;
/** Matches other English dates. Browsers would also read texts in other languages as dates, but wrongly. */
const englishDate = /^\d\d?\/\d\d?\/\d{4}|\b(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)/i;

/**
 * Reads the day from a date of a reply. Servers write it as "2027-01-31" with or without a time and a time zone, as
 * "31/01/2027", as "Jan 31, 2027" or as "/Date(1801353600000)/". A date with a time and a time zone may fall on another
 * day in the operator's time zone; `toOperatorTime` converts it.
 */
export function readDay(text: string, toOperatorTime: (moment: number) => Date): CalendarDay | undefined {
  const [, instant] = /\/Date\((-?\d+)/.exec(text) ?? [];
  const date = instant ? (new Date(Number(instant)).toJSON() ?? '') : text.trim();
  const [isIso, time, zone] = isoDate.exec(date) ?? [];
  if (!isIso) return readWrittenDate(date);
  if (!zone || !time || wholeDay.test(time)) return CalendarDay.parse(date);
  const moment = new Date(date);
  const requestDay = dayFromRequest(date); // some servers send days in the form that requests use
  if (!requestDay || dayForRequest(requestDay) === moment.toISOString()) return requestDay;
  return CalendarDay.of(toOperatorTime(+moment));
}

function readWrittenDate(date: string): CalendarDay | undefined {
  const dayFirst = CalendarDay.parseDayFirst(date.slice(0, 10));
  if (dayFirst || !englishDate.test(date)) return dayFirst;
  const read = new Date(date.replace(/ (GMT|UTC).*$/, ''));
  return Number.isNaN(+read) ? undefined : CalendarDay.of(read);
}
