import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import type { CustomerInfo } from '../../../records/account.ts';
import { profileRules, readProfile, writeProfile } from './profile-form.ts';

it('lets customers save whose names are longer than what fits in here', () => {
  const rosa: Partial<CustomerInfo> = {
    FirstName: 'Rosa-Maximiliana',
    CompanyEnabled: true,
    Company: 'The Upper Amberlo Noodle House',
  };
  const profile = form(
    signal(readProfile(rosa)),
    (path) =>
      profileRules(
        path,
        () => rosa,
        (key) => key,
      ),
    { injector: TestBed.inject(Injector) },
  );
  expect(profile().errorSummary()).toEqual([]);
});

it.each<[string, Partial<CustomerInfo>, Partial<CustomerInfo>]>([
  ['a first name', { FirstName: 'Rosa' }, { FirstName: 'Rosa' }],
  ['a typed city', { City: 'Merovan' }, { City: 'Merovan', CityId: 0 }],
  ['a typed code', { ZipPostalCode: '460002' }, { ZipPostalCode: '460002', ZipPostalCodeId: 0 }],
  ['another state', { StateProvinceId: '102' }, { StateProvinceId: 102, State: 'Tarquine' }],
])('gives back what came with the record, but for %s', (_name, typed, written) => {
  const record = {
    FirstName: 'Luz',
    LastName: null,
    DateOfIncorporation: null,
    StateProvinceId: 101,
    State: 'Sellandre',
    CityId: 10101,
    City: 'Talvenna',
    ZipPostalCodeId: 460001,
    ZipPostalCode: '460001',
  } as CustomerInfo; // city and postal code are typed, as the lists are switched off
  const lists = { states: [{ Text: 'Tarquine', Value: '102' }], cities: [], postalCodes: [] };
  const profile = { ...readProfile(record), ...typed } as ReturnType<typeof readProfile>;
  expect(writeProfile(record, profile, lists)).toEqual({ ...record, ...written });
});
