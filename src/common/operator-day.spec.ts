/*
 * Checks that the clock reading of a time zone ends up in the UTC parts of a `Date`, for moments
 * and for the date notations of replies.
 */
import { timeInZone, replyDateInZone } from './operator-day.ts';

// All rows use one moment, which falls on 13 March in America and on 14 March in the other zones.
it.each([
  ['Pacific/Pago_Pago', '2027-03-13 12:30:05'],
  ['America/New_York', '2027-03-13 18:30:05'],
  ['Asia/Kolkata', '2027-03-14 05:00:05'],
  ['Europe/Berlin', '2027-03-14 00:30:05'],
  ['Pacific/Auckland', '2027-03-14 12:30:05'],
])('shows what the clocks say in %s', (zone, expected) => {
  expect(timeInZone(zone, Date.parse('2027-03-13T23:30:05Z'))).toEqual(new Date(`${expected}Z`));
});

// The moment is built from local parts, so the expected reading doesn't depend on the time zone of
// the computer that runs the test.
it.each(['', 'Nowhere/Known'])('shows what the device’s clocks say for the time zone %j', (zone) => {
  const deviceTime = new Date(2027, 2, 13, 23, 30, 5);
  expect(timeInZone(zone, +deviceTime)).toEqual(new Date('2027-03-13T23:30:05Z'));
});

// The first three texts name the same moment, which is 13 hours later on the clocks in Auckland.
// The last two have no time zone, so their reading is kept as it is.
it.each([
  '/Date(1805239805000)/',
  '2027-03-16T23:30:05Z',
  '2027-03-17T05:00:05+05:30',
  '2027-03-17T12:30:05',
  'Mar 17, 2027 12:30:05 PM',
])('shows %s as one moment', (date) => {
  expect(replyDateInZone('Pacific/Auckland', date)).toEqual(new Date('2027-03-17T12:30:05Z'));
});
