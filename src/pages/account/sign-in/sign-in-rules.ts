import { UserRegistrationType } from '../../../common/enums.ts';
import type { CustomerSettings, DiallingCountry } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';

/** Adds the dialling code, which the server sends inside the country's text, such as "Ondaria (+805)". */
export const withDiallingCode = (country: SelectListItem): DiallingCountry => ({
  ...country,
  CountryCode: /\(([^)]*)/.exec(country.Text)?.[1] ?? country.Text,
});

export const diallingCode = (country: DiallingCountry | undefined) => country?.CountryCode.replace('+', '');

/**
 * Removes the dialling code from a phone number that begins with "+" or "00", because the server gets the code in a
 * separate field.
 */
export function withoutDiallingCode(phone: string, code: string | undefined): string {
  const internationalPrefix = code && ['+', '00'].find((prefix) => phone.startsWith(prefix + code));
  return internationalPrefix ? phone.slice(internationalPrefix.length + code.length).trim() : phone;
}

/**
 * Finds the country to preselect: the country with the stored id. If no id is stored, it is the country of the last
 * sign-in, or else the second country of the list.
 */
export function findPreselectedCountry(
  countries: DiallingCountry[],
  storedCountryId: number | undefined,
  lastCountryId: string | undefined,
): DiallingCountry | undefined {
  if (storedCountryId) return countries.find(({ Value }) => Number(Value) === storedCountryId);
  return countries.find(({ Value }) => Value === lastCountryId) ?? countries[1];
}

export const needsPassword = (settings: Partial<CustomerSettings>) =>
  !!settings.PasswordEnabled || !settings.OtpEnabled;

export const needsCode = (settings: Partial<CustomerSettings>) =>
  !!settings.OtpEnabled && (!!settings.SignInOtpEnabled || !settings.PasswordEnabled);

export function missingFields(
  settings: Partial<CustomerSettings>,
  form: { userName: string; mobileNumber: string; password: string },
) {
  const type = settings.UserRegistrationType;
  return {
    userName: type === UserRegistrationType.Standard && !form.userName,
    mobileNumber: type === UserRegistrationType.MobileNumber && !!settings.PhoneEnabled && !form.mobileNumber,
    password: needsPassword(settings) && !form.password,
  };
}

export type NextStep = 'first page' | 'choose address' | 'find place';

/**
 * The next step after signing in. `savedAddressCount` is undefined if the saved addresses could not be loaded. The
 * dialog in which the customer chooses an address then loads them again.
 */
export function afterSignIn(hasChosenAddress: boolean, savedAddressCount: number | undefined): NextStep {
  if (hasChosenAddress) return 'first page';
  return savedAddressCount === 0 ? 'find place' : 'choose address';
}

/** The next step after choosing an address. `shopTypeCount` is undefined until the operator's settings are loaded. */
export function afterAddressChoice(hasChosen: boolean, shopTypeCount: number | undefined) {
  if (shopTypeCount === undefined) return hasChosen ? 'initial screen' : 'stay';
  if (shopTypeCount === 0) return 'stay';
  return shopTypeCount === 1 ? 'only shop type' : 'choose shop type';
}
