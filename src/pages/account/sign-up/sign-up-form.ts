/*
 * Defines the values of the sign-up form, its rules and its exchange with the server's
 * registration record. initialSignUp turns the record and already known values into form values,
 * signUpRules takes from the record's settings which fields are shown and required, and fillRecord
 * merges the finished form back into the record. Validation and sending both strip the chosen
 * country's dialling code through localNumber, so the number that is checked is the number that is
 * sent.
 */
import { hidden, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { UserRegistrationType } from '../../../common/enums.ts';
import type { RegistrationData } from '../../../records/account.ts';
import { validateEmailAddress } from '../../../utility/texts/typed-texts.ts';
import { checkAge } from '../birthday.ts';
import { diallingCode, withDiallingCode, withoutDiallingCode } from '../sign-in/sign-in-rules.ts';

export interface SignUp {
  FirstName: string;
  LastName: string;
  Email: string;
  /** The id of the chosen country: the `Value` of its entry in the server's list of countries. */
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

/** Values that are already known from the sign-in page, a social account or an invitation link. */
export interface Prefill {
  country?: string;
  Email?: string;
  Phone?: string;
  ReferralCode?: string;
}

/**
 * Partial, because the rules also run before the record has loaded and then get an empty object.
 */
type Settings = Partial<RegistrationData>;

/**
 * A phone number needs a country for its dialling code, so PhoneEnabled alone shows the field. An
 * optional country without a phone field stays hidden.
 */
const isCountryShown = ({ CountryEnabled, CountryRequired, PhoneEnabled }: Settings) =>
  !!PhoneEnabled || (!!CountryEnabled && !!CountryRequired);

/** A country is preselected only if it is in the server's list. */
export function initialSignUp(record: RegistrationData, prefill: Prefill, storedCountryId?: number): SignUp {
  // The order is the priority: prefill, stored country, server's default. Ids are compared as
  // text, so 2 becomes '2', and a missing id becomes 'undefined' and is passed over.
  const candidateIds = [prefill.country, storedCountryId, record.DefaultCountry].map(String);
  const country = candidateIds.find((id) => record.AvailableCountries.some(({ Value }) => Value === id)) ?? '';
  return {
    ...emptySignUp,
    FirstName: record.FirstName ?? '',
    LastName: record.LastName ?? '',
    Email: prefill.Email ?? record.Email ?? '',
    country,
    Phone: prefill.Phone ?? record.Phone ?? '',
    Gender: record.Gender ?? '',
    ReferralCode: (record.ReferralRewardEnabled && prefill.ReferralCode) || record.ReferralCode || '',
  };
}

/**
 * The settings and texts come in as functions that are called when a rule is evaluated, so a form
 * that is built before the record arrives still follows its settings.
 */
export function signUpRules(
  path: SchemaPathTree<SignUp>,
  settings: () => Settings,
  text: (key: string) => string,
): void {
  const isMobileRegistration = () => settings().UserRegistrationType === UserRegistrationType.MobileNumber;
  // A hidden field is left out of validation, so the required rules below don't have to repeat the
  // enabled flags.
  hidden(path.LastName, { when: () => !settings().LastNameEnabled });
  hidden(path.Email, { when: () => !settings().EmailAddressEnabled });
  hidden(path.country, { when: () => !isCountryShown(settings()) });
  hidden(path.Phone, { when: () => !settings().PhoneEnabled });
  hidden(path.birthday, { when: () => !settings().DateOfBirthEnabled });
  hidden(path.Gender, { when: () => !settings().GenderEnabled });
  hidden(path.Password, { when: () => !settings().PasswordEnabled });
  hidden(path.ConfirmPassword, { when: () => !settings().PasswordEnabled });
  hidden(path.ReferralCode, { when: () => !settings().ReferralRewardEnabled });
  hidden(path.isPrivacyAccepted, { when: () => !settings().AcceptPrivacyPolicyEnabled });

  required(path.FirstName, { message: 'Account.Fields.FirstName.Required' });
  required(path.LastName, { when: () => !!settings().LastNameRequired, message: 'Account.Fields.LastName.Required' });

  required(path.Email, { when: () => !!settings().EmailAddressRequired, message: 'Account.Fields.Email.Required' });
  validate(path.Email, ({ value }) =>
    settings().EmailAddressRequired && !validateEmailAddress(value().trim())
      ? { kind: 'email', message: 'Common.WrongEmail' }
      : undefined,
  );

  required(path.country, {
    when: () => !!settings().CountryEnabled && !!settings().CountryRequired,
    message: 'Account.Fields.Country.Required',
  });
  // In a registration by mobile number the phone number serves as the user name, so it is needed
  // even if PhoneRequired is off.
  required(path.Phone, {
    when: () => !!settings().PhoneRequired || isMobileRegistration(),
    message: 'Account.Fields.Phone.Required',
  });
  // Reading the country through valueOf makes this rule run again when another country is picked,
  // since the dialling code to strip changes with it.
  validate(path.Phone, ({ value, valueOf }) =>
    phoneError(localNumber(value(), diallingCodeOf(settings(), valueOf(path.country)))),
  );

  required(path.birthday, {
    when: () => !!settings().DateOfBirthRequired,
    message: 'Account.Fields.DateOfBirth.Required',
  });
  checkAge(path.birthday, () => settings().DateOfBirthMinimumAge ?? 0, text);
  // This has no condition of its own: only the hidden rule above keeps a disabled Gender from
  // blocking the form.
  required(path.Gender, { message: 'Account.Fields.Gender.Required' });

  const isPasswordRequired = () => !!settings().PasswordRequired;
  required(path.Password, { when: isPasswordRequired, message: 'Account.Fields.Password.Required' });
  // Surrounding spaces don't count, as fillRecord sends a required password trimmed. With a
  // minimum of 6, 'abc ' counts as 3 and the message ends in 6.
  validate(path.Password, ({ value }) => {
    const minLength = settings().PasswordMinLength ?? 0;
    if (!isPasswordRequired() || value().trim().length >= minLength) return undefined;
    const minLengthText = text('admin.configuration.settings.customeruser.passwordminlength');
    return { kind: 'short', message: `${minLengthText} ${minLength}` };
  });
  required(path.ConfirmPassword, { when: isPasswordRequired, message: 'Account.Fields.ConfirmPassword.Required' });
  validate(path.ConfirmPassword, ({ value, valueOf }) =>
    isPasswordRequired() && value().trim() !== valueOf(path.Password).trim()
      ? { kind: 'different', message: 'Account.Fields.Password.EnteredPasswordsDoNotMatch' }
      : undefined,
  );
}

function diallingCodeOf({ AvailableCountries = [] }: Settings, countryId: string): string | undefined {
  const country = AvailableCountries.find(({ Value }) => Value === countryId);
  return diallingCode(country && withDiallingCode(country));
}

const localNumber = (phone: string, code: string | undefined) => withoutDiallingCode(phone.trim(), code);

/**
 * An empty number passes here, because the required rule decides about it. Nine digits are too
 * short, and ten characters with a space among them fail the pattern. Ten digits pass, also with a
 * plus sign and two more digits in front.
 */
function phoneError(phone: string) {
  if (!phone) return undefined;
  if (phone.length < 10) return { kind: 'short', message: 'Account.Fields.Phone.Minimum' };
  return /^(\+\d\d)?\d{10}$/.test(phone) ? undefined : { kind: 'phone', message: 'Account.Fields.Phone.Invalid' };
}

/**
 * Returns the server's record with the form's values. If the record already has a country, only a country that the
 * customer has chosen replaces it.
 */
export function fillRecord(record: RegistrationData, signUp: SignUp, hasChosenCountry: boolean): RegistrationData {
  // The country goes out as CountryId and the birthday as three separate fields, so both are taken
  // out of the texts. The consent is not copied into the record.
  const { birthday, country, isPrivacyAccepted: _, ...texts } = signUp;
  const code = diallingCodeOf(record, country);
  // If no password is required, this is falsy and spreading it adds nothing: the typed values from
  // the texts then stay as they are.
  const passwords = record.PasswordRequired && {
    Password: signUp.Password.trim(),
    ConfirmPassword: signUp.ConfirmPassword.trim(),
  };
  // Later entries win, so the trimmed values must follow the spreads. Without a choice by the
  // customer a CountryId of 5 stays, while 0 or a missing one takes the form's country.
  // CountryCode follows the form's country in either case.
  return {
    ...record,
    ...texts,
    ...passwords,
    Email: signUp.Email.trim(),
    Phone: localNumber(signUp.Phone, code),
    CountryId: hasChosenCountry || !Number(record.CountryId) ? country : record.CountryId,
    CountryCode: code ?? null,
    DateOfBirthDay: birthday?.day ?? null,
    DateOfBirthMonth: birthday?.month ?? null,
    DateOfBirthYear: birthday?.year ?? null,
    ddlTimeZone: 'AM',
    IsContinue: false,
  };
}
