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
  [
    'typed in Arabic',
    { Address1: 'شارع الفلفل', Address2: '54 Paprika Row', StateProvinceName: null, CountryName: null },
    '\u2068شارع الفلفل\u2069, \u206854 Paprika Row\u2069, \u2068Talvenna-460002\u2069',
  ],
])('an address %s says nothing twice', (_case, address, line) => {
  expect(addressLine({ ...town, ...address })).toBe(line);
});
