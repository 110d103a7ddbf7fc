import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OtpType } from '../../../src/common/enums.ts';
import type { RegistrationData } from '../../../src/records/account.ts';
import { countries, currencyOfCountry } from '../../data/countries.ts';
import { labelTexts } from '../../data/labels.ts';
import { Http400Refusal, Refusal, requestText } from '../../refusal.ts';
import { sameInAllLanguages, type LanguageId } from '../../texts.ts';
import type { Market } from '../market.ts';
import { codeTime, hash, phoneNumber, type Customer } from './customers.ts';
import { dayOfBirth } from './day-of-birth.ts';

/** The application knows this refusal by its very text. */
const unknownReferral = sameInAllLanguages('Invalid Referral Code');
const takenEmail = [
  'Somebody has signed up with this email address already. Sign in instead.',
  'Alguien ya se registró con este correo. Inicia sesión.',
  'هذا البريد الإلكتروني مسجّل من قبل. سجّل الدخول بدلًا من ذلك.',
] as const;
const takenPhone = [
  'Somebody has signed up with this phone number already. Sign in instead.',
  'Alguien ya se registró con este teléfono. Inicia sesión.',
  'رقم الهاتف هذا مسجّل من قبل. سجّل الدخول بدلًا من ذلك.',
] as const;
const notFromHere = [
  'Sign up with your email address.',
  'Regístrate con tu correo.',
  'سجّل ببريدك الإلكتروني.',
] as const;
const tooYoung = [
  'You have to be at least {0} years old.',
  'Tienes que tener al menos {0} años.',
  'يجب ألا يقل عمرك عن {0} سنة.',
] as const;
const shortPassword = [
  'Choose a password of at least {0} characters.',
  'Elige una contraseña de al menos {0} caracteres.',
  'اختر كلمة مرور من {0} خانات على الأقل.',
] as const;

/** No address is longer, and the test below takes its time with what is. */
const longestEmail = 254;

const text = (value: unknown) => requestText(value as string).trim();
const demand = (isThere: unknown, label: string) => {
  if (!isThere) throw new Http400Refusal('', labelTexts(label));
};

/** Refuses what the form would have refused: nobody has to use it. */
function check(sent: RegistrationData, { clock, settings }: Market): void {
  const { customer, registration: asks } = settings;
  const birthday = dayOfBirth(sent);
  demand(text(sent.FirstName), 'Account.Fields.FirstName.Required');
  if (asks.LastNameEnabled && asks.LastNameRequired) demand(text(sent.LastName), 'Account.Fields.LastName.Required');
  if (asks.GenderEnabled) demand(text(sent.Gender), 'Account.Fields.Gender.Required');
  if (asks.DateOfBirthEnabled && asks.DateOfBirthRequired) demand(birthday, 'Account.Fields.DateOfBirth.Required');
  const isOldEnough =
    !birthday || birthday.yearsUntil(CalendarDay.of(new Date(clock.now()))) >= asks.DateOfBirthMinimumAge;
  if (!isOldEnough) throw new Http400Refusal('', tooYoung, [asks.DateOfBirthMinimumAge]);
  if (customer.EmailAddressEnabled && asks.EmailAddressRequired) {
    const email = text(sent.Email);
    demand(email.length <= longestEmail && /^\S+@\S+\.\S+$/.test(email), 'Common.WrongEmail');
  }
  demand(text(sent.Email) || text(sent.Phone), 'Account.Fields.Email.Required'); // nobody could sign in
  if (customer.PhoneEnabled && asks.PhoneRequired) demand(text(sent.Phone), 'Account.Fields.Phone.Required');
  if (asks.CountryEnabled && asks.CountryRequired) {
    demand(
      countries.some(({ id }) => id === Number(sent.CountryId)),
      'Account.Fields.Country.Required',
    );
  }
  if (!customer.PasswordEnabled || !asks.PasswordRequired) return;
  const password = requestText(sent.Password);
  if (password.length < asks.PasswordMinLength) {
    throw new Http400Refusal('txtPassword', shortPassword, [asks.PasswordMinLength]);
  }
  if (password !== requestText(sent.ConfirmPassword)) {
    throw new Http400Refusal('txtPassword', labelTexts('Account.Fields.Password.EnteredPasswordsDoNotMatch'));
  }
}

/** Makes a new customer of a form that has been filled in. The settings that came back with it count for nothing. */
export function register(sent: RegistrationData, language: LanguageId, market: Market): Customer {
  const { clock, customers, profiles, settings } = market;
  if (sent.IsSocialSignIn) throw new Refusal(notFromHere);
  check(sent, market);
  const [email, phone, referral] = [text(sent.Email), phoneNumber(text(sent.Phone)), text(sent.ReferralCode)];
  if (email && customers.find(email)) throw new Refusal(takenEmail);
  if (phone && customers.find(phone)) throw new Refusal(takenPhone);
  const isInvited = settings.registration.ReferralRewardEnabled && referral;
  if (isInvited && !customers.byReferral(referral)) throw new Refusal(unknownReferral);
  if (settings.customer.OtpEnabled) {
    customers.acceptCode(`${sent.Email}|${sent.Phone}`, OtpType.Registration, requestText(sent.Otp));
  }
  const added = customers.add({
    firstName: text(sent.FirstName),
    lastName: text(sent.LastName),
    email,
    phone,
    password: hash(requestText(sent.Password)),
    picture: '',
    status: 'active',
    language,
    currency: currencyOfCountry(Number(sent.CountryId)),
    confirmedUntil: settings.customer.OtpEnabled ? clock.now() + codeTime : undefined,
  });
  profiles.begin(added, { gender: text(sent.Gender), birthday: dayOfBirth(sent), invitedBy: isInvited || '' });
  return added;
}
