/*
 * Checks that `readDay` finds the same calendar day in many notations and under several operator
 * time zones, and that it rejects texts without a valid day.
 */
import { timeInZone } from './operator-day.ts';
import { readDay } from './read-day.ts';

// `midnight` is when 5 January begins in the zone, and `within` is a later moment of that day:
// 02:00 UTC on the 6th is still 21:00 on the 5th in New York.
it.each([
  ['America/New_York', '2027-01-05T05:00:00Z', '2027-01-06T02:00:00Z'],
  ['Asia/Kolkata', '2027-01-04T18:30:00Z', '2027-01-04T19:00:00+00:00'],
  ['Pacific/Auckland', '2027-01-04T11:00:00Z', '2027-01-05T10:59:00Z'],
])('reads the same day in %s, however it is written', (zone, midnight, within) => {
  const days = [
    '2027-01-05',
    '2027-01-05T00:00:00.0000000',
    '2027-01-05T18:45:00',
    '2027-01-05T00:00:00Z',
    '2027-01-05T23:59:59.999Z',
    '2027-01-05T00:00:00-05:00',
    '2027-01-04T18:30:00.000Z', // the form that requests use
    midnight,
    within,
    '/Date(1799107200000)/',
    '05-01-2027 00:00:00',
    '05/01/2027',
    'Jan 5, 2027',
    '1/5/2027 12:00:00 AM',
    'Tue, 05 Jan 2027 00:00:00 GMT',
  ].map((text) => [text, `${readDay(text, (moment) => timeInZone(zone, moment))}`]);
  // Keeps the text beside its result, so that a failure lists exactly the notations that were
  // misread.
  expect(days.filter(([, day]) => day !== '2027-01-05')).toEqual([]);
});

// These fail at different steps: 30 February has the right form but doesn't exist, the huge number
// exceeds the range of `Date`, and "ene" is no English month.
it.each(['', '-', '2027-02-30', '/Date(99999999999999999999)/', 'ene 4, 2027', 'Box 12'])(
  'finds no day in %j',
  (text) => {
    expect(readDay(text, (moment) => new Date(moment))).toBeUndefined();
  },
);
