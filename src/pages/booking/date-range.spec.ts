/*
 * Checks the bounds of the week and month around a day, and which days of a range are still to
 * come. Each table feeds one test body, and the cases sit at the edges: the first and last
 * weekday, the turn of the year and a leap-year February.
 */
import { CalendarDay } from '../../common/calendar-day.ts';
import { comingDays, monthAround, weekAround, type DateRange } from './date-range.ts';

/**
 * A text with a time but no zone is read as local time, whereas a bare date would be read as UTC
 * and could fall on the day before. The afternoon hour shows that the bounds ignore the time of
 * day.
 */
const afternoonOf = (text: string) => new Date(`${text}T15:30`);

// The bounds are listed as first and last day of the week, then first and last day of the month.
it.each<[string, string, string[]]>([
  ['a Sunday', '2026-12-13', ['2026-12-13', '2026-12-19', '2026-12-01', '2026-12-31']],
  ['a Saturday', '2026-12-19', ['2026-12-13', '2026-12-19', '2026-12-01', '2026-12-31']],
  ['a week over the end of the year', '2026-12-31', ['2026-12-27', '2027-01-02', '2026-12-01', '2026-12-31']],
  [
    'a short month, with the clocks about to change',
    '2028-02-29',
    ['2028-02-27', '2028-03-04', '2028-02-01', '2028-02-29'],
  ],
])('knows week and month of %s', (_name, today, bounds) => {
  const [week, month] = [weekAround(afternoonOf(today)), monthAround(afternoonOf(today))];
  const found = [week.startWeek, week.endWeek, month.starMonth, month.endMonth];
  expect(found.map((moment) => `${CalendarDay.fromDate(moment)}`)).toEqual(bounds);
  expect([week.startWeek.getHours(), week.endWeek.getHours(), week.endWeek.getMilliseconds()]).toEqual([0, 23, 999]);
});

// 17 December 2026 is a Thursday, so a week that starts on Sunday ends on the 19th, and one that
// starts on Monday ends on the 20th.
it.each<[string, Partial<DateRange>, string]>([
  ['from today to Saturday', { shift: 'week', ...weekAround(afternoonOf('2026-12-17')) }, '17 18 19'],
  ['from today to Sunday', { shift: 'week', ...weekAround(afternoonOf('2026-12-17'), 1) }, '17 18 19 20'],
  ['from today to the last of the month', { shift: 'month', ...monthAround(afternoonOf('2026-12-29')) }, '29 30 31'],
  ['between two days', { formDate: '30-12-2026', toDate: '02-01-2027' }, '30 31 1 2'],
  ['but for those that have passed since', { formDate: '15-12-2026', toDate: '19-12-2026' }, '17 18 19'],
  ['that are all over', { formDate: '01-12-2026', toDate: '02-12-2026' }, ''],
])('covers the days %s', (_name, range, expected) => {
  const today = range.shift === 'month' ? new CalendarDay(2026, 12, 29) : new CalendarDay(2026, 12, 17);
  // The range is spread last so that its own `shift` wins over `custom`. `today: new Date()` only
  // satisfies the type: `comingDays` uses its second argument, so the result doesn't depend on the
  // clock.
  const days = comingDays({ shift: 'custom', today: new Date(), ...range }, today);
  expect(days.map(({ day }) => day).join(' ')).toBe(expected);
});
