import { addressLine } from './address-line.ts';

const town = { City: 'Talvenna', ZipPostalCode: '460002', StateProvinceName: 'Merovan', CountryName: 'Ondaria' };

it.each([
  ['typed alone', { Address1: 'Flat 12B, ABC tower' }, 'Flat 12B, ABC tower, Talvenna-460002, Merovan, Ondaria'],
  [
    'typed and found on the map',
    { Address1: '54 Paprika Row, Flat 3', Address2: '54 Paprika Row, Lumevo, 460002 Talvenna, Ondaria' },
    '54 Paprika Row, Flat 3, Lumevo, 460002 Talvenna, Ondaria, Merovan',
  ],
  [
    'without its second half',
    { Address1: '14 Linden Row', Address2: '', City: null, ZipPostalCode: null, CountryName: null },
    '14 Linden Row, Merovan',
  ],
])('an address %s says nothing twice', (_case, address, line) => {
  expect(addressLine({ ...town, ...address })).toBe(line);
});
