/*
 * Checks the length and both ends of each list, which reveals a wrong bound or a lost leading
 * zero.
 */
import { DateTimeOptionLists } from './date-time-option-lists.ts';

it('offers every part of a date and time, from the first to the last', () => {
  // `Object.values` keeps the order of declaration, so the expected rows follow it.
  const ends = Object.values(DateTimeOptionLists).map((list) => [list.length, list[0], list.at(-1)]);
  expect(ends).toEqual([
    [31, { name: '01', value: '1' }, { name: '31', value: '31' }],
    [12, { name: 'January', value: '1' }, { name: 'December', value: '12' }],
    [21, { name: '2010', value: '2010' }, { name: '2030', value: '2030' }],
    [13, { name: '00', value: '0' }, { name: '12', value: '12' }],
    [60, { name: '00', value: '0' }, { name: '59', value: '59' }],
  ]);
});
