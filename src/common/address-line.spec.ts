/*
 * Checks that `addressLine` joins the typed address, the map's address and the region without
 * repeating a part. The cases overwrite fields of a common town, so a row lists only what matters
 * to it.
 */
import { addressLine } from './address-line.ts';

const town = { City: 'Talvenna', ZipPostalCode: '460002', StateProvinceName: 'Merovan', CountryName: 'Ondaria' };
/**
 * Splits into four pieces. With the town above, `460002 Talvenna` is dropped for its postal code
 * and `Ondaria` as the country, which leaves `54 Paprika Row` and `Lumevo` as possible additions.
 */
const mapAddress = '54 Paprika Row, Lumevo, 460002 Talvenna, Ondaria';

// House numbers don't count in comparisons: `56b Paprika row` and `54 Paprika Row` are the same
// street, so the typed one stays. A region's name is dropped only if it is the whole piece, which
// is why `Talvenna House` and `14 Merovan Street` remain. In the suburb, `460002 Talvenna` goes
// because of its code, although the town is `Lundrava`. The Arabic line wraps its three pieces in
// direction marks, including those in Latin letters.
it.each([
  ['typed alone', { Address1: 'Flat 12B, ABC tower' }, 'Flat 12B, ABC tower, Talvenna-460002, Merovan, Ondaria'],
  [
    'typed and found on the map',
    { Address1: '54 Paprika Row, Flat 3', Address2: mapAddress },
    '54 Paprika Row, Flat 3, Lumevo, Talvenna-460002, Merovan, Ondaria',
  ],
  [
    'whose pin stands at the neighbour’s',
    { Address1: '56b Paprika row, Talvenna', Address2: mapAddress },
    '56b Paprika row, Lumevo, Talvenna-460002, Merovan, Ondaria',
  ],
  [
    'whose apostrophe the map writes otherwise',
    { Address1: "12 St. John's Lane", Address2: '14 St. John’s Lane, Lumevo' },
    "12 St. John's Lane, Lumevo, Talvenna-460002, Merovan, Ondaria",
  ],
  [
    'whose street only the map names',
    { Address1: 'Flat 3, Talvenna House', Address2: mapAddress },
    'Flat 3, Talvenna House, 54 Paprika Row, Lumevo, Talvenna-460002, Merovan, Ondaria',
  ],
  [
    'in a suburb with a name of its own',
    { Address1: '54 Paprika Row', Address2: mapAddress, City: 'Lundrava' },
    '54 Paprika Row, Lumevo, Lundrava-460002, Merovan, Ondaria',
  ],
  [
    'without its second half',
    { Address1: '14 Merovan Street', Address2: '', City: null, ZipPostalCode: null, CountryName: null },
    '14 Merovan Street, Merovan',
  ],
  [
    'typed in Arabic',
    { Address1: 'شارع الفلفل', Address2: '54 Paprika Row', StateProvinceName: null, CountryName: null },
    '\u2068شارع الفلفل\u2069, \u206854 Paprika Row\u2069, \u2068Talvenna-460002\u2069',
  ],
])('an address %s says nothing twice', (_case, address, line) => {
  // The case is spread last, so its `null` removes a field of `town`, while a field it leaves out
  // keeps the common value.
  expect(addressLine({ ...town, ...address })).toBe(line);
});
