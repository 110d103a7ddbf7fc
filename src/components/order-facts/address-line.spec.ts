/*
 * Checks that `addressLine` skips empty parts, joins distinct ones in order, and drops those
 * already said: in the last row, "Talvenna" and "40217" both stand in "40217 Talvenna".
 */
import { addressLine } from './address-line.ts';

it.each([
  [['14 Linden Row', '', null, null, ''], '14 Linden Row'],
  [['14 Linden Row', 'Flat 3', 'Talvenna', null, '40217'], '14 Linden Row, Flat 3, Talvenna, 40217'],
  [
    ['14 Linden Row, left', '14 Linden Row, 40217 Talvenna', 'Talvenna', 'Merovan', '40217'],
    '14 Linden Row, left, 40217 Talvenna, Merovan',
  ],
])('%j reads "%s"', ([Address1, Address2, City, StateProvinceName, ZipPostalCode], line) => {
  expect(addressLine({ Address1, Address2, City, StateProvinceName, ZipPostalCode })).toBe(line);
});
