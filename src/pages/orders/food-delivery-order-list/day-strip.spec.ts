/*
 * Checks the length of the strip, the range of its enabled days, and that the first, the last and
 * the current day can be in the middle.
 */
import { CalendarDay } from '../../../common/calendar-day.ts';
import { firstVisibleIndex, middleDay, createStripDays } from './day-strip.ts';

const today = new CalendarDay(2027, 3, 1);

it.each([
  [7, 21, '2027-02-22', '2027-03-08'],
  [0, 7, '2027-03-01', '2027-03-01'],
])('a window of %i days gives a strip of %i, from %s to %s', (window, length, first, last) => {
  const days = createStripDays(today, window);
  const enabled = days.filter(({ isEnabled }) => isEnabled);
  expect(days).toHaveLength(length);
  expect([enabled[0], enabled.at(-1)].map((entry) => `${entry?.day}`)).toEqual([first, last]);

  // The first and the last day can scroll to the middle.
  expect(middleDay(days, 0)).toBe(enabled[0]);
  // With 21 days, the last scroll position is 14, and its middle is index 17.
  expect(middleDay(days, days.length - 7)).toBe(enabled.at(-1));
  expect(middleDay(days, firstVisibleIndex(days, today))?.day.toString()).toBe('2027-03-01');
});
