/*
 * Checks that `CalendarDay` counts, compares, reads and writes plain days, and returns `undefined`
 * for texts that name no day.
 */
import { CalendarDay } from './calendar-day.ts';

it('counts days over months and leap years', () => {
  // The time and the offset don't move the day: one minute before midnight is still 28 February.
  const day = CalendarDay.parse('2028-02-28T23:59:00+05:30')!;
  // 28 February is day 59 of its year (31 + 28), so 59 days back is the last day of 2027.
  expect([day.plus(1), day.plus(2), day.plus(-59)].map(String)).toEqual(['2028-02-29', '2028-03-01', '2027-12-31']);
  // That day is a Monday, which counts as 1.
  expect(day.weekday).toBe(1);
  expect(day < day.plus(1)).toBe(true);
});

// In order: 29 February outside a leap year, month 13, a year of two digits, and no text.
it.each(['2027-02-29', '2027-13-01', '27-01-01', ''])('finds no day in %j', (text) => {
  expect(CalendarDay.parse(text)).toBeUndefined();
});

it('reads and writes days as people write them', () => {
  // The first number is the day, so this is 1 February, not 2 January.
  const day = CalendarDay.parseDayFirst('01/02/2027');
  expect([`${day}`, day?.toDayFirstText('-')]).toEqual(['2027-02-01', '01-02-2027']);
  expect([CalendarDay.parseDayFirst('31-02-2027'), CalendarDay.parseDayFirst('1/2/27')]).toEqual([
    undefined,
    undefined,
  ]);
});
