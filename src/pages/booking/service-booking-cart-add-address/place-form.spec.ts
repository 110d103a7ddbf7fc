import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import type { CustomerAddress } from '../../../records/location.ts';
import { initialPlaceForm, toAddress, toChoices, placeRules, type PlaceForm } from './place-form.ts';

const settingNames = [
  'Tag',
  'FirstName',
  'LastName',
  'City',
  'StreetAddress',
  'StreetAddress2',
  'ZipPostalCode',
  'Phone',
];
const switches = Object.fromEntries(
  settingNames.flatMap((name) => [`${name}Enabled`, `${name}Required`].map((key) => [key, true])),
);
const address: Partial<CustomerAddress> = { ...switches, CountryEnabled: true, StateProvinceEnabled: true };
const validForm: PlaceForm = {
  ...initialPlaceForm({ CountryId: 1, StateProvinceId: '101', PhoneNumber: '5550141001' }),
  Tag: 'Workshop',
  FirstName: 'Maren',
  LastName: 'Oduya',
  City: 'Talvenna',
  Address1: 'Left door',
  Address2: '14 Paprika Row',
  ZipPostalCode: '460002',
};
const states = [{ Text: 'Merovan', Value: '101' }];

it.each<[string, Partial<PlaceForm>, string[], object?]>([
  ['complete', {}, []],
  ['with blanks for a town', { City: '  ' }, ['City.Required']],
  ['with zeros for a town', { City: '00' }, ['City.Required']],
  ['with a letter in the code', { ZipPostalCode: '46000B' }, ['ZipPostalCode.Invalid']],
  [
    'without code and phone',
    { ZipPostalCode: '', PhoneNumber: '' },
    ['ZipPostalCode.Required', 'PhoneNumber.Required'],
  ],
  ['with a digit too many', { PhoneNumber: '55501410012' }, ['PhoneNumber.Invalid']],
  ['with any phone where none is needed', { PhoneNumber: '12' }, [], { PhoneRequired: false }],
  ['without a state', { StateProvinceId: '' }, ['StateProvince.Required']],
])('an address %s', (_what, typed, expected, changed = {}) => {
  const formSettings = () => ({ address: { ...address, ...changed }, states });
  const place = TestBed.runInInjectionContext(() =>
    form(signal({ ...validForm, ...typed }), (path) => placeRules(path, formSettings)),
  );
  const found = place()
    .errorSummary()
    .map(({ message }) => message!.split('.').slice(-2).join('.'));
  expect(found.toSorted()).toEqual(expected.toSorted());
});

it('a country without states asks for none', () => {
  const place = TestBed.runInInjectionContext(() =>
    form(signal({ ...validForm, StateProvinceId: '' }), (path) => placeRules(path, () => ({ address, states: [] }))),
  );
  expect(place().valid()).toBe(true);
});

it('offers entries under either pair of names, but none that only asks for a choice', () => {
  const entries = [{ Text: 'Choose', Value: '0' }, { id: 0, name: 'Choose' }, { id: 101, name: 'Merovan' }, ...states];
  expect(toChoices(entries)).toEqual([states[0], states[0]]);
});

it('an address keeps its state where the operator doesn’t ask for one', () => {
  const saved = { ...address, AvailableCountries: [], StateProvinceId: 101, StateProvinceName: 'Merovan' };
  const stateFor = (StateProvinceEnabled: boolean) =>
    toAddress(
      { ...saved, StateProvinceEnabled } as unknown as CustomerAddress,
      { ...validForm, StateProvinceId: '' },
      [],
    ).StateProvinceName;
  expect([stateFor(false), stateFor(true)]).toEqual(['Merovan', null]);
});
