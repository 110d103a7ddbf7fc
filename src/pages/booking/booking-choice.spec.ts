import { CalendarDay } from '../../common/calendar-day.ts';
import type { ServiceBookingSettings } from '../../records/booking.ts';
import { bookingModel, presetKind, presetPlace, withoutPastDays, type BookingKind } from './booking-choice.ts';

const settingNames = [
  'LookingForInCall',
  'LookingForOutCall',
  'BookingTypeBookNow',
  'BookingTypeSingleShift',
  'BookingTypeMultiShift',
];
const [inCall, outCall, now, single, multi] = settingNames;
/**
 * Creates settings in which the options in `selected` are preset, and all options except those in `off` are enabled.
 */
const settings = (selected: string[], off: string[] = []) =>
  Object.fromEntries(
    settingNames.flatMap((name) => [
      [`${name}Enabled`, !off.includes(name)],
      [`${name}Selected`, selected.includes(name)],
    ]),
  ) as unknown as ServiceBookingSettings;

it.each([
  ['both preset', settings([inCall, outCall]), true, 'inCall'],
  ['both preset, one not offered for the service', settings([inCall, outCall]), false, 'outCall'],
  ['the other one preset', settings([outCall]), true, 'outCall'],
  ['preset, but switched off', settings([inCall], [inCall]), true, 'outCall'],
  ['none preset, one switched off', settings([], [outCall]), true, 'inCall'],
  ['none left', settings([inCall], [outCall]), false, undefined],
])('chooses a place in advance: %s', (_name, given, IsInCall, expected) => {
  expect(presetPlace(given, { Id: 1, IsInCall, IsOutCall: true })).toBe(expected);
});

it('takes the first preset kind of booking that there is', () => {
  const given = [settings([now, single]), settings([multi, single]), settings([single, multi], [single]), settings([])];
  expect(given.map(presetKind)).toEqual(['bookNow', 'singleShift', 'multiShift', undefined]);
});

it.each<[string, BookingKind, number[], string]>([
  ['several days, some of them over', 'multiShift', [1, 2, 3, 4], '2027-03-03 (4) 2027-03-04 (5)'],
  ['a day that is over', 'singleShift', [2], ''],
  ['now, which was said on another day', 'bookNow', [1], '2027-03-03 (4)'],
])('books what is still ahead of %s', (_name, kind, days, expected) => {
  const chosen = days.map((day) => new CalendarDay(2027, 3, day));
  const { Dates, WeekDayIds } = withoutPastDays(bookingModel(1, 'inCall', kind, chosen), new CalendarDay(2027, 3, 3));
  expect(Dates.map((date, at) => `${date.toISOString().slice(0, 10)} (${WeekDayIds[at]})`).join(' ')).toBe(expected);
});
