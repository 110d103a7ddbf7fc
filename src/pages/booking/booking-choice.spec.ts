import type { ServiceBookingSettings } from '../../records/booking.ts';
import { CalendarDay } from '../../utility/calendar-day.ts';
import { bookingModel, presetKind, presetPlace, stillAhead, type BookingKind } from './booking-choice.ts';

const preset = (...names: string[]) => Object.fromEntries(names.map((name) => [`${name}Selected`, true]));
const settings = (...names: string[]) => preset(...names) as unknown as ServiceBookingSettings;
const [inCall, outCall] = ['LookingForInCall', 'LookingForOutCall'];

it.each([
  ['both preset, whatever is offered', settings(inCall, outCall), false, 'inCall'],
  ['preset and offered', settings(inCall), true, 'inCall'],
  ['preset, not offered', settings(inCall), false, undefined],
  ['the other one', settings(outCall), false, 'outCall'],
  ['none', settings(), true, undefined],
])('chooses a place in advance: %s', (_name, given, IsInCall, expected) => {
  expect(presetPlace(given, { Id: 1, IsInCall, IsOutCall: true })).toBe(expected);
});

it('takes the first preset kind of booking', () => {
  const [now, single, multi] = ['BookNow', 'SingleShift', 'MultiShift'].map((name) => `BookingType${name}`);
  const kinds = [settings(now, single), settings(multi, single), settings(multi), settings()].map(presetKind);
  expect(kinds).toEqual(['bookNow', 'singleShift', 'multiShift', undefined]);
});

it.each<[string, BookingKind, number[], string]>([
  ['several days, some of them over', 'multiShift', [1, 2, 3, 4], '2027-03-03 (4) 2027-03-04 (5)'],
  ['a day that is over', 'singleShift', [2], ''],
  ['now, which was said on another day', 'bookNow', [1], '2027-03-03 (4)'],
])('books what is still ahead of %s', (_name, kind, days, expected) => {
  const chosen = days.map((day) => new CalendarDay(2027, 3, day));
  const { Dates, WeekDayIds } = stillAhead(bookingModel(1, 'inCall', kind, chosen), new CalendarDay(2027, 3, 3));
  expect(Dates.map((date, at) => `${date.toISOString().slice(0, 10)} (${WeekDayIds[at]})`).join(' ')).toBe(expected);
});
