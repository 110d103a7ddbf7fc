/*
 * Checks the counting of vacation days and the text of a day in the request.
 */
import { CalendarDay } from '../../../common/calendar-day.ts';
import { countDays, dayForRequest } from './vacation-days.ts';

const day = (text: string) => CalendarDay.parse(text)!;

// Both ends count, so 25 to 27 October gives 2 + 1 = 3; the longer day must not leave a fraction.
it.each([
  ['one day', '2026-01-05', '2026-01-05', 1],
  ['over the end of summer time', '2026-10-25', '2026-10-27', 3],
  ['over the beginning of summer time', '2026-03-27', '2026-03-30', 4],
  ['in the wrong order', '2026-01-07', '2026-01-05', 3],
])('counts the days of a vacation: %s', (_name, start, end, count) => {
  expect(countDays(day(start), day(end))).toBe(count);
});

it('sends a day as the customer has seen it', () => {
  const first = day('2026-01-05');
  expect([false, true].map((isFromCalendar) => dayForRequest({ day: first, isFromCalendar }))).toEqual([
    '5-01-2026',
    '05-01-2026',
  ]);
});
