import type { ServiceBookingSettings } from '../../records/booking.ts';
import { presetKind, presetPlace } from './booking-choice.ts';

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
