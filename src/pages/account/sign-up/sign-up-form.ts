import { hidden, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { UserRegistrationType } from '../../../common/enums.ts';
import type { RegistrationData } from '../../../records/account.ts';
import { validateEmailAddress } from '../../../utility/texts/typed-texts.ts';
import { isOldEnough } from '../birthday.ts';
import { diallingCode, withDiallingCode, withoutDiallingCode } from '../sign-in/sign-in-rules.ts';

/** What the customer fills in. */
export interface SignUp {
  FirstName: string;
  LastName: string;
  Email: string;
  /** `Value` of the chosen country. */
  country: string;
  Phone: string;
  birthday: CalendarDay | null;
  Gender: string;
  Password: string;
  ConfirmPassword: string;
  ReferralCode: string;
  isPrivacyAccepted: boolean;
}

export const emptySignUp: SignUp = {
  FirstName: '',
  LastName: '',
  Email: '',
  country: '',
  Phone: '',
  birthday: null,
  Gender: '',
  Password: '',
  ConfirmPassword: '',
  ReferralCode: '',
  isPrivacyAccepted: false,
};

/** What the sign-in page knows already of somebody whom the server does not know. */
export interface Prefill {
  country?: string;
  Email?: string;
  Phone?: string;
  ReferralCode?: string;
}

type Settings = Partial<RegistrationData>;

const isCountryAsked = ({ CountryEnabled, CountryRequired, PhoneEnabled }: Settings) =>
  !!PhoneEnabled || (!!CountryEnabled && !!CountryRequired);

/** Only a country that the application knows is chosen from the start. */
export function beginSignUp(record: RegistrationData, known: Prefill, storedCountry?: number): SignUp {
  const offered = [known.country, storedCountry, record.DefaultCountry].map(String);
  const country = offered.find((id) => record.AvailableCountries.some(({ Value }) => Value === id)) ?? '';
  return {
    ...emptySignUp,
    FirstName: record.FirstName ?? '',
    LastName: record.LastName ?? '',
    Email: known.Email ?? record.Email ?? '',
    country,
    Phone: known.Phone ?? record.Phone ?? '',
    Gender: record.Gender ?? '',
    ReferralCode: (record.ReferralRewardEnabled && known.ReferralCode) || record.ReferralCode || '',
  };
}

/** The server says what is asked for. `text` finds the words of a label that a number follows. */
export function signUpRules(path: SchemaPathTree<SignUp>, asks: () => Settings, text: (key: string) => string): void {
  const isKnownByPhone = () => asks().UserRegistrationType === UserRegistrationType.MobileNumber;
  hidden(path.LastName, { when: () => !asks().LastNameEnabled });
  hidden(path.Email, { when: () => !asks().EmailAddressEnabled });
  hidden(path.country, { when: () => !isCountryAsked(asks()) });
  hidden(path.Phone, { when: () => !asks().PhoneEnabled });
  hidden(path.birthday, { when: () => !asks().DateOfBirthEnabled });
  hidden(path.Gender, { when: () => !asks().GenderEnabled });
  hidden(path.Password, { when: () => !asks().PasswordEnabled });
  hidden(path.ConfirmPassword, { when: () => !asks().PasswordEnabled });
  hidden(path.ReferralCode, { when: () => !asks().ReferralRewardEnabled });
  hidden(path.isPrivacyAccepted, { when: () => !asks().AcceptPrivacyPolicyEnabled });

  required(path.FirstName, { message: 'Account.Fields.FirstName.Required' });
  required(path.LastName, { when: () => !!asks().LastNameRequired, message: 'Account.Fields.LastName.Required' });

  required(path.Email, { when: () => !!asks().EmailAddressRequired, message: 'Account.Fields.Email.Required' });
  validate(path.Email, ({ value }) =>
    asks().EmailAddressRequired && !validateEmailAddress(value().trim())
      ? { kind: 'email', message: 'Common.WrongEmail' }
      : undefined,
  );

  required(path.country, {
    when: () => !!asks().CountryEnabled && !!asks().CountryRequired,
    message: 'Account.Fields.Country.Required',
  });
  required(path.Phone, {
    when: () => !!asks().PhoneRequired || isKnownByPhone(),
    message: 'Account.Fields.Phone.Required',
  });
  validate(path.Phone, ({ value, valueOf }) => phoneFault(ownNumber(value(), codeOf(asks(), valueOf(path.country)))));

  required(path.birthday, {
    when: () => !!asks().DateOfBirthRequired,
    message: 'Account.Fields.DateOfBirth.Required',
  });
  validate(path.birthday, ({ value }) => {
    const [birthday, years] = [value(), asks().DateOfBirthMinimumAge ?? 0];
    if (!birthday || isOldEnough(birthday, years)) return undefined;
    return { kind: 'age', message: `${text('Account.Fields.DateOfBirth.MinimumAge')} ${years}` };
  });
  required(path.Gender, { message: 'Account.Fields.Gender.Required' });

  const isPasswordAsked = () => !!asks().PasswordRequired;
  required(path.Password, { when: isPasswordAsked, message: 'Account.Fields.Password.Required' });
  validate(path.Password, ({ value }) => {
    const fewest = asks().PasswordMinLength ?? 0;
    if (!isPasswordAsked() || value().trim().length >= fewest) return undefined;
    const words = text('admin.configuration.settings.customeruser.passwordminlength');
    return { kind: 'short', message: `${words} ${fewest}` };
  });
  required(path.ConfirmPassword, { when: isPasswordAsked, message: 'Account.Fields.ConfirmPassword.Required' });
  validate(path.ConfirmPassword, ({ value, valueOf }) =>
    isPasswordAsked() && value().trim() !== valueOf(path.Password).trim()
      ? { kind: 'different', message: 'Account.Fields.Password.EnteredPasswordsDoNotMatch' }
      : undefined,
  );
}

function codeOf({ AvailableCountries = [] }: Settings, country: string): string | undefined {
  const chosen = AvailableCountries.find(({ Value }) => Value === country);
  return diallingCode(chosen && withDiallingCode(chosen));
}

const ownNumber = (phone: string, code: string | undefined) => withoutDiallingCode(phone.trim(), code);

function phoneFault(phone: string) {
  if (!phone) return undefined;
  if (phone.length < 10) return { kind: 'short', message: 'Account.Fields.Phone.Minimum' };
  return /^(\+\d\d)?\d{10}$/.test(phone) ? undefined : { kind: 'phone', message: 'Account.Fields.Phone.Invalid' };
}

/**
 * The server's record with what the customer has filled in. Everything else in it goes back as it came, its country too
 * unless the customer has chosen another one.
 */
export function completed(record: RegistrationData, filled: SignUp, hasChosenCountry: boolean): RegistrationData {
  const { birthday, country, isPrivacyAccepted: _, ...texts } = filled;
  const code = codeOf(record, country);
  const passwords = record.PasswordRequired && {
    Password: filled.Password.trim(),
    ConfirmPassword: filled.ConfirmPassword.trim(),
  };
  return {
    ...record,
    ...texts,
    ...passwords,
    Email: filled.Email.trim(),
    Phone: ownNumber(filled.Phone, code),
    CountryId: hasChosenCountry || !Number(record.CountryId) ? country : record.CountryId,
    CountryCode: code ?? null,
    DateOfBirthDay: birthday?.day ?? null,
    DateOfBirthMonth: birthday?.month ?? null,
    DateOfBirthYear: birthday?.year ?? null,
    ddlTimeZone: 'AM',
    IsContinue: false,
  };
}
