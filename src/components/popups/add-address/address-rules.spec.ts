/*
 * Checks the address rules as plain functions, without Angular or a server. Most cases start from
 * one complete address with all flags switched on and spread a small change over it, so each case
 * shows only what matters to it. They cover validation, the fields emptied by a new state, city or
 * place, and the comparison of a map's address text with the form.
 */
import type { CustomerAddress } from '../../../records/location.ts';
import {
  addressErrors,
  fieldsEmptiedByNewCity,
  fieldsEmptiedByNewPlace,
  fieldsEmptiedByNewState,
  isElsewhere,
  postalCodeQuery,
  withoutOldCity,
} from './address-rules.ts';

/**
 * "Tag" becomes `TagEnabled` and `TagRequired`. Country and state have only the first flag,
 * because their checks don't read a second one.
 */
const requiredFields = [
  ...[
    'Tag',
    'FirstName',
    'LastName',
    'City',
    'StreetAddress',
    'StreetAddress2',
    'ZipPostalCode',
    'Phone',
    'Fax',
  ].flatMap((field) => [`${field}Enabled`, `${field}Required`]),
  'CountryEnabled',
  'StateProvinceEnabled',
];
/**
 * Must pass every check, or the cases below would report extra errors. A first name of one blank
 * passes, as only an empty text counts as missing. The ids are a text and a number because both
 * occur.
 */
const address = {
  ...Object.fromEntries(requiredFields.map((name) => [name, true])),
  Tag: 'Home',
  FirstName: ' ',
  LastName: 'Oduya',
  CountryId: '1',
  StateProvinceId: 101,
  City: 'Talvenna',
  Address1: 'Flat 3',
  Address2: '54 Paprika Row',
  ZipPostalCode: '460002',
  PhoneNumber: '0123456789',
  FaxNumber: '1',
} as unknown as CustomerAddress;

// The expected errors stand in the order of `errorChecks`, which `toEqual` compares too. A city of
// blanks is missing because `Number('  ')` is 0.
it.each<[string, Partial<CustomerAddress>, string[]]>([
  ['complete', {}, []],
  ['without a name', { FirstName: '', LastName: null }, ['billingFirstName', 'billingLastName']],
  ['with an unnamed tag', { Tag: '' }, ['tagName']],
  ['without places', { CountryId: 0, StateProvinceId: null }, ['countryRequiredError', 'stateRequiredError']],
  ['with a city of blanks', { City: '  ' }, ['cityRequiredError']],
  ['without streets', { Address1: '', Address2: '' }, ['streetAddressRequiredError', 'streetAddress2RequiredError']],
  ['with a letter in the postal code', { ZipPostalCode: '46000A' }, ['zipPostalCodeInvalid']],
  ['with a phone number of nine digits', { PhoneNumber: '123456789' }, ['invalidMobileNumber']],
  ['with a phone number of eleven digits', { PhoneNumber: 12345678901 }, ['invalidMobileNumber']],
  [
    'with wrong values in fields that nobody requires',
    { PhoneRequired: false, PhoneNumber: '1', FaxEnabled: false, FaxNumber: '' },
    [],
  ],
])('an address %s', (_case, change, errors) => {
  expect(addressErrors({ ...address, ...change })).toEqual(errors);
});

// The last two columns name what a new state and a new city empty. Codes listed by state survive a
// new city, and typed values survive both.
it.each([
  ['listed by city', true, true, { cityId: 7, stateId: 0 }, ['City', 'ZipPostalCode'], ['ZipPostalCode']],
  ['listed by state', true, false, { cityId: 0, stateId: 101 }, ['City', 'ZipPostalCode'], []],
  ['typed', false, false, undefined, [], []],
])('postal codes that are %s', (_case, isListed, isByCity, query, byState, byCity) => {
  const form = {
    ...address,
    CityId: '7',
    CitySelectListEnabled: isListed,
    ZipPostalCodeSelectListEnabled: isListed,
    ZipPostalCodeFetchListBasedOnCitySelectListEnabled: isByCity,
  };
  // Looks at the keys, since emptied fields are present with the value null.
  const emptied = (values: object) => Object.keys(values).filter((name) => ['City', 'ZipPostalCode'].includes(name));
  expect(postalCodeQuery(form)).toEqual(query);
  expect([emptied(fieldsEmptiedByNewState(form)), emptied(fieldsEmptiedByNewCity(form))]).toEqual([byState, byCity]);
});

it('an address never names its old city beside the new one', () => {
  // Splits into four parts. Without city and code, "460002 Talvenna" is empty and is dropped,
  // while "5 Talvenna Road" still has text and stays.
  const saved = { ...address, Address2: '5 Talvenna Road, Lumevo, 460002 Talvenna, Ondaria' };
  expect(withoutOldCity(saved, { City: 'Ilmarra' })).toEqual({ Address2: '5 Talvenna Road, Lumevo, Ondaria' });
  expect(withoutOldCity(saved, { PhoneNumber: '1' })).toEqual({});
});

// Amberlo isn't in the list of cities, but 480102 is as long as the chosen 460002 and differs from
// it. "Talvène" is accepted because the chosen code stands beside it, and 1205 is too short to be
// a postal code.
it.each([
  ['the same city', '9 Quay, 460002 Talvenna, Ondaria', false],
  ['another city of the list', '9 Quay, 470101 Ilmarra, Ondaria', true],
  ['a city of another state', '9 Quay, 480102 Amberlo, Ondaria', true],
  ['the city, written otherwise', '9 Quay, 460002 Talvène, Ondaria', false],
  ['a street with the name of another city', '1205 Ilmarra Road', false],
  ['nothing but a street', '9 Quay', false],
])('the map names %s', (_case, Address2, isOther) => {
  const form = { ...address, AvailableCountries: [{ Text: 'Ondaria' }, { Text: 'Valmora' }], CountryName: 'Ondaria' };
  const place = { ...form, Address2 } as CustomerAddress;
  const cities = ['Talvenna', 'Ilmarra'];
  expect(isElsewhere(place, cities)).toBe(isOther);
  // The old text has to name the chosen city, otherwise nothing would be emptied whatever the new
  // place is.
  const moved = fieldsEmptiedByNewPlace({ ...place, Address2: '5 Quay, 460002 Talvenna' }, Address2, cities);
  expect('City' in moved).toBe(isOther);
  // Without a city, only the country can differ. Texts that name no country prove nothing.
  expect(isElsewhere({ ...place, CountryName: 'Valmora', City: null }, [])).toBe(Address2.includes('Ondaria'));
});
