/*
 * Checks the sign-up form's validation rules and its conversion from and to the server's record.
 * The table of cases runs through errorMessages, which builds a real signal form from the given
 * settings and values and returns one message per field. The last test calls initialSignUp and
 * fillRecord directly, without a form.
 */
import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { UserRegistrationType } from '../../../common/enums.ts';
import type { RegistrationData } from '../../../records/account.ts';
import { initialSignUp, fillRecord, emptySignUp, signUpRules, type SignUp } from './sign-up-form.ts';

type Settings = Partial<RegistrationData>;

/**
 * Birthday, referral code and privacy consent are not enabled and the country is not required, so
 * these fields add no errors to the cases below.
 */
const allFields: Settings = {
  LastNameEnabled: true,
  LastNameRequired: true,
  EmailAddressEnabled: true,
  EmailAddressRequired: true,
  PhoneEnabled: true,
  PhoneRequired: true,
  PasswordEnabled: true,
  PasswordRequired: true,
  PasswordMinLength: 6,
  GenderEnabled: true,
};
/**
 * ConfirmPassword ends with a space and still has to match, because the rules compare trimmed
 * passwords.
 */
const filledForm: Partial<SignUp> = {
  FirstName: 'Stella',
  LastName: 'Ranger',
  Email: 'stella-r+new@mail.example',
  Phone: '5550149999',
  Gender: 'F',
  Password: 'stella',
  ConfirmPassword: 'stella ',
};

function errorMessages(settings: Settings, filled: Partial<SignUp>): (string | undefined)[] {
  // The form is built outside a component, so it gets its injection context through this injector.
  const injector = TestBed.inject(Injector);
  const model = signal({ ...emptySignUp, ...filled });
  const all = form(
    model,
    (path) =>
      signUpRules(
        path,
        () => settings,
        (key) => key,
      ),
    { injector },
  );
  // An empty required password breaks two rules, the required one and the minimum length. Keeping
  // the first error of each field leaves only 'Password.Required'.
  return all()
    .errorSummary()
    .filter((error, index, list) => list.findIndex(({ fieldTree }) => fieldTree === error.fieldTree) === index)
    .map(({ message }) => message?.replace(/^Account\.Fields\./, ''));
}

// In the first case the unconditional rule for Gender stays silent because the field is hidden.
// '555014999' has 9 characters and is too short, while '555 014 99' has 10 and fails on its format
// instead.
it.each<[string, Settings, Partial<SignUp>, string[]]>([
  ['nothing but a first name', {}, {}, ['FirstName.Required']],
  [
    'everything at once',
    allFields,
    {},
    ['FirstName', 'LastName', 'Email', 'Phone', 'Gender', 'Password', 'ConfirmPassword'].map(
      (name) => `${name}.Required`,
    ),
  ],
  ['what is there', allFields, filledForm, []],
  [
    'what is there, a number with the country’s code included',
    { ...allFields, AvailableCountries: [{ Text: 'Ondaria (+805)', Value: '1' }] as never },
    { ...filledForm, country: '1', Phone: '+805 5550149999' },
    [],
  ],
  ['a whole phone number', allFields, { ...filledForm, Phone: '555014999' }, ['Phone.Minimum']],
  ['digits for a phone number', allFields, { ...filledForm, Phone: '555 014 99' }, ['Phone.Invalid']],
  ['no phone number', { PhoneEnabled: true }, { FirstName: 'Stella' }, []],
  [
    'the phone number by which customers are known',
    { PhoneEnabled: true, UserRegistrationType: UserRegistrationType.MobileNumber },
    { FirstName: 'Stella' },
    ['Phone.Required'],
  ],
  [
    'a longer password, typed twice',
    allFields,
    { ...filledForm, Password: 'abc' },
    ['admin.configuration.settings.customeruser.passwordminlength 6', 'Password.EnteredPasswordsDoNotMatch'],
  ],
])('asks for %s', (_what, settings, filled, expected) => {
  expect(errorMessages(settings, filled)).toEqual(expected);
});

it('sends the record back with the country that the customer sees', () => {
  const AvailableCountries = [
    { Text: 'Ondaria (+805)', Value: '1' },
    { Text: '+806', Value: '2' },
  ];
  const record = { AvailableCountries, DefaultCountry: 2, CountryId: 0, City: 'Talvenna' } as never as RegistrationData;
  // The stored country 1 is in the list and wins over the default 2. The stored country 9 is not,
  // so the default is used.
  expect(initialSignUp(record, {}, 1).country).toBe('1');
  expect(initialSignUp(record, {}, 9).country).toBe('2');
  const sent = (country: string, CountryId: number, hasChosen: boolean) =>
    fillRecord({ ...record, CountryId }, { ...emptySignUp, country }, hasChosen);
  // A CountryId of 0 counts as no country, so the form's '2' is filled in. An existing 5 stays
  // until the customer chooses.
  expect(sent('2', 0, false)).toMatchObject({ City: 'Talvenna', CountryCode: '806', CountryId: '2' });
  expect(sent('1', 5, false)).toMatchObject({ CountryCode: '805', CountryId: 5 });
  expect(sent('1', 5, true)).toMatchObject({ CountryId: '1' });
  // Without the leading 00 and the dialling code 805, the number 5550149999 is left.
  const named = { ...emptySignUp, country: '1', Phone: '008055550149999' };
  expect(fillRecord(record, named, true).Phone).toBe('5550149999');
});
