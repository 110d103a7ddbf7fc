import { CalendarDay } from '../../common/calendar-day.ts';
import { isOldEnough, latestBirthday } from './birthday.ts';

const parseDay = (text: string) => CalendarDay.parse(text)!;

it.each([
  ['2027-06-16', '2011-06-16', '2011-06-17'],
  ['2028-02-29', '2012-02-29', '2012-03-01'],
  ['2024-02-29', '2008-02-29', '2008-03-01'],
  ['2027-01-01', '2011-01-01', '2011-01-02'],
])('on %s those born on %s are just 16, the others not yet', (today, last, next) => {
  expect(`${latestBirthday(16, parseDay(today))}`).toBe(last);
  expect([last, next].map((born) => isOldEnough(parseDay(born), 16, parseDay(today)))).toEqual([true, false]);
});

it('knows the last birthday in a year without the day of today', () => {
  expect(`${latestBirthday(18, parseDay('2028-02-29'))}`).toBe('2010-02-28');
  expect(`${latestBirthday(undefined, parseDay('2028-02-29'))}`).toBe('2028-02-29');
});
