import { UserRegistrationType } from '../../../common/enums.ts';
import type { CustomerSettings, DiallingCountry } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';

/** Adds the dialling code that stands in brackets in the country's text. */
export const withDiallingCode = (country: SelectListItem): DiallingCountry => ({
  ...country,
  CountryCode: /\(([^)]*)/.exec(country.Text)?.[1] ?? country.Text,
});

export const diallingCode = (country: DiallingCountry | undefined) => country?.CountryCode.replace('+', '');

/** A number as it is called within its country: the code travels apart from it. */
export function withoutDiallingCode(phone: string, code: string | undefined): string {
  const abroad = code && ['+', '00'].find((sign) => phone.startsWith(sign + code));
  return abroad ? phone.slice(abroad.length + code.length).trim() : phone;
}

/** The country of the stored id; without one the country of the last sign-in, or the list's second. */
export function presetCountry(
  countries: DiallingCountry[],
  storedId: number | undefined,
  last: string | undefined,
): DiallingCountry | undefined {
  if (storedId) return countries.find(({ Value }) => Number(Value) === storedId);
  return countries.find(({ Value }) => Value === last) ?? countries[1];
}

export const needsPassword = (settings: Partial<CustomerSettings>) =>
  !!settings.PasswordEnabled || !settings.OtpEnabled;

/** Without passwords the code is all that a customer can prove. */
export const needsCode = (settings: Partial<CustomerSettings>) =>
  !!settings.OtpEnabled && (!!settings.SignInOtpEnabled || !settings.PasswordEnabled);

/** Which required fields of the form are empty. */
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

/** Where a customer goes who has just signed in. Addresses that did not load can be loaded where one is chosen. */
export function afterSignIn(hasAddress: boolean, savedAddresses: number | undefined): NextStep {
  if (hasAddress) return 'first page';
  return savedAddresses === 0 ? 'find place' : 'choose address';
}

/** What follows the choice of an address, by the number of shop types (undefined: not known yet). */
export function afterAddressChoice(hasChosen: boolean, shopTypes: number | undefined) {
  if (shopTypes === undefined) return hasChosen ? 'initial screen' : 'stay';
  if (shopTypes === 0) return 'stay';
  return shopTypes === 1 ? 'only shop type' : 'choose shop type';
}
