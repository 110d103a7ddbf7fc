import { CalendarDay } from './calendar-day.ts';
import { operatorDay, startOfDay } from './operator-day.ts';

const isoDate = /^\d{4}-\d\d-\d\d(?:[T ]([\d:.]+))?(Z|[+-]\d\d:?\d\d)?$/i;
/** A day that is meant as a whole begins or ends so, whatever the zone behind it. */
const wholeDay = /^(00:00(:00)?|23:59:59)(\.\d+)?$/;
/** What else browsers read as a date. They also take texts in other languages for dates, and read them wrongly. */
const englishDate = /^\d\d?\/\d\d?\/\d{4}|\b(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)/i;

/**
 * The day that a date of a reply names, in whichever form the operator's server writes it: "2027-01-31" with or without a
 * time and a zone, "31/01/2027", "Jan 31, 2027" or "/Date(1801353600000)/". A day stays the one that is written, but for a
 * moment within it: that falls on the day that `clock` shows, the operator's.
 */
export function readDay(text: string, clock: (moment: number) => Date): CalendarDay | undefined {
  const [, instant] = /\/Date\((-?\d+)/.exec(text) ?? [];
  const date = instant ? (new Date(Number(instant)).toJSON() ?? '') : text.trim();
  const [isIso, time, zone] = isoDate.exec(date) ?? [];
  if (!isIso) return asPeopleWrite(date);
  if (!zone || !time || wholeDay.test(time)) return CalendarDay.parse(date);
  const moment = new Date(date);
  const sent = operatorDay(date); // some servers give days back as requests carry them
  if (!sent || startOfDay(sent) === moment.toISOString()) return sent;
  return CalendarDay.of(clock(+moment));
}

function asPeopleWrite(date: string): CalendarDay | undefined {
  const dayFirst = CalendarDay.parseDayFirst(date.slice(0, 10));
  if (dayFirst || !englishDate.test(date)) return dayFirst;
  const read = new Date(date.replace(/ (GMT|UTC).*$/, ''));
  return Number.isNaN(+read) ? undefined : CalendarDay.of(read);
}
