/*
 * Checks that `addressLine` joins the parts of an address without repeating what an earlier part
 * has said. Each case overrides some fields of a common town.
 */
import { addressLine } from './address-line.ts';

const town = { City: 'Talvenna', ZipPostalCode: '460002', StateProvinceName: 'Merovan', CountryName: 'Ondaria' };

it.each([
  ['typed alone', { Address1: '54 paprika row, flat 3' }, '54 Paprika Row, Flat 3, Talvenna-460002, Merovan, Ondaria'],
  [
    'with letters in its code',
    { Address1: '54 Paprika Row', ZipPostalCode: 'TA4 6OW' },
    '54 Paprika Row, Talvenna-TA4 6OW, Merovan, Ondaria',
  ],
  [
    'typed and found on the map',
    { Address1: '54 Paprika Row, Flat 3', Address2: '54 Paprika Row, Lumevo, 460002 Talvenna, Ondaria' },
    '54 Paprika Row, Flat 3, Lumevo, 460002 Talvenna, Ondaria, Merovan',
  ],
])('an address %s says nothing twice', (_case, address, line) => {
  // In the map case, town, code and country already stand in Address2, so only "Merovan" is added
  // at the end.
  const parts = addressLine({ ...town, ...address });
  expect(parts.map(({ separator, text }) => separator + text).join('')).toBe(line);
});
