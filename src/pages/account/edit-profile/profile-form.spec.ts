import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import type { CustomerInfo } from '../../../records/account.ts';
import { profileRules, readProfile } from './profile-form.ts';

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
