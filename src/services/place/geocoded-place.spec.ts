/*
 * Checks which address gives a nearby place its name, how the short and full texts are put
 * together, and how coordinates are rounded. Small records of named parts stand for geocoder
 * replies and are expanded into address components.
 */
import type { GeocodedAddress } from '../../records/location.ts';
import { placeFromAddress, nearbyPlace, roundTo } from './geocoded-place.ts';

/**
 * The order inside each list matters: a district is recognised only by the third type, the other
 * parts only by the first. That is why a `block` doesn't count as a district.
 */
const types: Record<string, string[]> = {
  number: ['street_number'],
  street: ['route'],
  quarter: ['political', 'sublocality', 'sublocality_level_1'],
  block: ['political', 'sublocality', 'sublocality_level_2'],
  city: ['locality', 'political'],
  area: ['administrative_area_level_2', 'political'],
  country: ['country', 'political'],
  code: ['postal_code'],
};
/**
 * A digit in a part's name is dropped for the lookup, so `city1` and `city2` can both be
 * localities in one record.
 */
const address = (parts: Record<string, string>): GeocodedAddress => ({
  formatted_address: Object.values(parts).join(' / '),
  address_components: Object.entries(parts).map(([name, text]) => ({
    types: types[name.replace(/\d/, '')],
    long_name: text,
    short_name: text.slice(0, 2),
  })),
});
const here = { latitude: 1.5, longitude: -2 };

it.each<[string, Record<string, string>[], string, string]>([
  [
    'the address with a quarter',
    [{ city: 'A' }, { number: '7', street: 'S', quarter: 'Q', code: '9' }],
    'Q',
    'Q, 7, S, 9.',
  ],
  ['the first without one', [{ block: 'B', city: 'A', country: 'C' }, { city: 'Z' }], 'A', 'A, C'],
  ['a street in its area', [{ street: 'S', area: 'D' }], 'S, D', 'S'],
  ['a postal code alone', [{ code: '9' }], 'Your Current Location', '9'],
])('names a place near by: %s', (_name, addresses, DisplayAddress, FullAddress) => {
  expect(nearbyPlace(addresses.map(address), here)).toMatchObject({ DisplayAddress, FullAddress, Id: 0 });
});

it('names a place by its whole address; the last component of a kind counts', () => {
  const found = address({ city1: 'Old town', quarter: 'Q', city2: 'Talvenna', country: 'Ondaria' });
  expect(placeFromAddress(found, here)).toMatchObject({
    City: 'Talvenna',
    Country: 'Ondaria',
    CountryCode: 'On',
    SubLocality: 'Q',
    DisplayAddress: 'Old town / Q / Talvenna / Ondaria',
    Latitude: 1.5,
    PostalCode: '',
  });
  expect(nearbyPlace([], here)).toBeUndefined();
});

// -0.00005 is scaled to -0.5. Math.round alone would give -0, but rounding the absolute value
// gives 1, hence -0.0001.
it.each([
  [12.971598, 12.9716],
  [-0.00005, -0.0001],
  [-77.59454, -77.5945],
])('rounds %d to %d', (value, rounded) => expect(roundTo(4, value)).toBe(rounded));
