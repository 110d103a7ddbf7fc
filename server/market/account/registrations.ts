/*
 * Turns a submitted registration form into a customer and a matching profile. The form is checked
 * against the operator's current settings first, then email and phone against the existing
 * customers, then the referral code. The one-time code comes last, so a form refused for another
 * reason never gets as far as using it. Only after all this is the customer added, and the profile
 * follows because it is stored under the new customer's id.
 */
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OtpType } from '../../../src/common/enums.ts';
import type { RegistrationData } from '../../../src/records/account.ts';
import { countries, currencyOfCountry } from '../../data/countries.ts';
import { labelTexts } from '../../data/labels.ts';
import { Http400Refusal, Refusal, textFromRequest } from '../../refusal.ts';
import { sameInAllLanguages, type LanguageId } from '../../texts.ts';
import type { Market } from '../market.ts';
import { codeLifetimeMs, hashPassword, normalizePhone, type Customer } from './customers.ts';
import { dayOfBirth } from './day-of-birth.ts';

/** The application recognises this error by its text, so the text is the same in all languages. */
const unknownReferralText = sameInAllLanguages('Invalid Referral Code');
const usedEmailText = [
  'Somebody has signed up with this email address already. Sign in instead.',
  'Alguien ya se registró con este correo. Inicia sesión.',
  'هذا البريد الإلكتروني مسجّل من قبل. سجّل الدخول بدلًا من ذلك.',
] as const;
const usedPhoneText = [
  'Somebody has signed up with this phone number already. Sign in instead.',
  'Alguien ya se registró con este teléfono. Inicia sesión.',
  'رقم الهاتف هذا مسجّل من قبل. سجّل الدخول بدلًا من ذلك.',
] as const;
const noSocialSignUpText = [
  'Sign up with your email address.',
  'Regístrate con tu correo.',
  'سجّل ببريدك الإلكتروني.',
] as const;
const tooYoungText = [
  'You have to be at least {0} years old.',
  'Tienes que tener al menos {0} años.',
  'يجب ألا يقل عمرك عن {0} سنة.',
] as const;
const shortPasswordText = [
  'Choose a password of at least {0} characters.',
  'Elige una contraseña de al menos {0} caracteres.',
  'اختر كلمة مرور من {0} خانات على الأقل.',
] as const;

/** No email address is longer. The limit also keeps the check of the address fast. */
const maxEmailLetters = 254;

const trimText = (value: unknown) => textFromRequest(value as string).trim();
/**
 * Anything falsy counts as not filled: an empty text, an undefined birthday or a failed
 * comparison. So callers can pass a condition as well as a value.
 */
const requireField = (isFilled: unknown, messageKey: string) => {
  if (!isFilled) throw new Http400Refusal('', labelTexts(messageKey));
};

/** Repeats the checks of the registration page, because a request can also come from another program. */
function checkForm(form: RegistrationData, { clock, settings }: Market): void {
  const { customer, registration: rules } = settings;
  // A day that doesn't exist gives undefined. It is refused as missing if the date of birth is
  // required, and otherwise passes as if none had been given.
  const birthday = dayOfBirth(form);
  requireField(trimText(form.FirstName), 'Account.Fields.FirstName.Required');
  if (rules.LastNameEnabled && rules.LastNameRequired)
    requireField(trimText(form.LastName), 'Account.Fields.LastName.Required');
  if (rules.GenderEnabled) requireField(trimText(form.Gender), 'Account.Fields.Gender.Required');
  if (rules.DateOfBirthEnabled && rules.DateOfBirthRequired)
    requireField(birthday, 'Account.Fields.DateOfBirth.Required');
  // Today comes from the market's clock, not from the system's. The age is checked whenever a
  // birthday is given, even if the field is optional: with a minimum of 18, a person of 17 is
  // refused.
  const isOldEnough =
    !birthday || birthday.yearsUntil(CalendarDay.fromDate(new Date(clock.now()))) >= rules.DateOfBirthMinimumAge;
  if (!isOldEnough) throw new Http400Refusal('', tooYoungText, [rules.DateOfBirthMinimumAge]);
  if (customer.EmailAddressEnabled && rules.EmailAddressRequired) {
    const email = trimText(form.Email);
    requireField(email.length <= maxEmailLetters && /^\S+@\S+\.\S+$/.test(email), 'Common.WrongEmail');
  }
  // Customers sign in with their email address or their phone number, so one of them is required.
  requireField(trimText(form.Email) || trimText(form.Phone), 'Account.Fields.Email.Required');
  if (customer.PhoneEnabled && rules.PhoneRequired) requireField(trimText(form.Phone), 'Account.Fields.Phone.Required');
  if (rules.CountryEnabled && rules.CountryRequired) {
    requireField(
      countries.some(({ id }) => id === Number(form.CountryId)),
      'Account.Fields.Country.Required',
    );
  }
  // Leaves the method, so a check that has nothing to do with passwords must go above this line.
  if (!customer.PasswordEnabled || !rules.PasswordRequired) return;
  // The password isn't trimmed, so spaces count towards its length. The same untrimmed text is
  // hashed in register, and the two must stay alike.
  const password = textFromRequest(form.Password);
  if (password.length < rules.PasswordMinLength) {
    throw new Http400Refusal('txtPassword', shortPasswordText, [rules.PasswordMinLength]);
  }
  if (password !== textFromRequest(form.ConfirmPassword)) {
    throw new Http400Refusal('txtPassword', labelTexts('Account.Fields.Password.EnteredPasswordsDoNotMatch'));
  }
}

/**
 * Creates a customer from a submitted form. The form also contains the operator's settings. They are ignored, because
 * the sender could have changed them.
 */
export function register(form: RegistrationData, language: LanguageId, market: Market): Customer {
  const { clock, customers, profiles, settings } = market;
  if (form.IsSocialSignIn) throw new Refusal(noSocialSignUpText);
  checkForm(form, market);
  // The same cleaned values are used for the search and for the new customer. Searching with the
  // raw form would miss a number that was only written differently.
  const [email, phone, referralCode] = [
    trimText(form.Email),
    normalizePhone(trimText(form.Phone)),
    trimText(form.ReferralCode),
  ];
  // Empty values are skipped, because a customer needs only one of the two and many may lack the
  // other.
  if (email && customers.find(email)) throw new Refusal(usedEmailText);
  if (phone && customers.find(phone)) throw new Refusal(usedPhoneText);
  // False if rewards are switched off, or empty if no code was entered. In both cases the code is
  // ignored instead of refused, and the profile gets an empty text.
  const usedReferralCode = settings.registration.ReferralRewardEnabled && referralCode;
  if (usedReferralCode && !customers.byReferralCode(referralCode)) throw new Refusal(unknownReferralText);
  if (settings.customer.OtpEnabled) {
    // The key joins both fields exactly as submitted, not the cleaned values from above. A trimmed
    // email would make a different key.
    customers.acceptCode(`${form.Email}|${form.Phone}`, OtpType.Registration, textFromRequest(form.Otp));
  }
  // Without one-time codes, needsNoCodeUntil stays undefined. With them, it lies one code lifetime
  // ahead, as a code has just been accepted.
  const newCustomer = customers.add({
    firstName: trimText(form.FirstName),
    lastName: trimText(form.LastName),
    email,
    phone,
    password: hashPassword(textFromRequest(form.Password)),
    picture: '',
    status: 'active',
    language,
    currency: currencyOfCountry(Number(form.CountryId)),
    needsNoCodeUntil: settings.customer.OtpEnabled ? clock.now() + codeLifetimeMs : undefined,
  });
  // The email is locked if the customer signed up with one. After a sign-up with only a phone
  // number it stays open.
  profiles.create(newCustomer, {
    gender: trimText(form.Gender),
    birthday: dayOfBirth(form),
    inviterReferralCode: usedReferralCode || '',
  });
  return newCustomer;
}
