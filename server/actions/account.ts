/*
 * Answers the requests around signing in: the forms for login and registration, one-time codes,
 * forgotten and changed passwords, and logout. The actions turn the request into calls of
 * `market.customers`, `market.recoveries` and `register`, and then pack the result into the fields
 * that the app reads. A login may take two steps: as long as a code is missing, the reply holds a
 * token but nothing about the customer. Which steps are needed follows from the operator's
 * settings.
 */
import { ApiResultStatus } from '../../src/common/enums.ts';
import type {
  LoginRequest,
  LoginResponseData,
  NewPassword,
  OtpRequest,
  PasswordChange,
  PasswordRecovery,
  RegistrationData,
  SignInSettings,
} from '../../src/records/account.ts';
import type { SelectListItem } from '../../src/records/envelope.ts';
import { encryptJson } from '../cipher.ts';
import { countries } from '../data/countries.ts';
import type { Customer } from '../market/account/customers.ts';
import { register } from '../market/account/registrations.ts';
import { textFromRequest } from '../refusal.ts';
import { isLanguage, translate } from '../texts.ts';
import { success, type Actions } from './action.ts';
import { pictureUrl } from './profile.ts';

/**
 * The reply to a completed login. The customer's id is sent as a number and as text, and
 * `PictureId` is empty without a picture. `language` is the one sent with the login, not the one
 * stored with the customer.
 */
const confirmedLogin = (customer: Customer, token: string, language: number, site: string): LoginResponseData => ({
  FullName: `${customer.firstName} ${customer.lastName}`,
  Email: customer.email,
  CustomerId: customer.id,
  MemId: String(customer.id),
  PictureId: customer.picture ? String(customer.id) : '',
  Token: token,
  NotificationStatus: true,
  MemNo: customer.memberNumber,
  MobileNumber: customer.phone,
  ReferralCode: customer.referralCode,
  ProfilePictureUrl: pictureUrl(customer, site),
  SelectedCurrencyId: customer.currency,
  SelectedLanguageId: language,
});

/**
 * The reply to a login that still needs a one-time code. It contains no data of the customer,
 * and its token gives no access.
 */
const unconfirmedLogin = (token: string): LoginResponseData => ({
  FullName: '',
  Email: '',
  CustomerId: 0,
  MemId: '',
  PictureId: '',
  Token: token,
  NotificationStatus: false,
  MemNo: '',
  MobileNumber: '',
  ReferralCode: '',
  ProfilePictureUrl: '',
  SelectedCurrencyId: 0,
  SelectedLanguageId: 0,
});

/**
 * Makes entries such as "Spain (+34)", with the country's id as text for the value.
 */
const countriesWithDialingCodes = (): SelectListItem[] =>
  countries.map(({ id, name, dialling }) => ({ Text: `${name} (+${dialling})`, Value: String(id) }));

/**
 * The fields that the customer fills in, all blank. `GetRegister` spreads them after the settings,
 * so that a setting of the same name can't fill one of them.
 */
const emptyRegistration = {
  CountryId: 0,
  CountryCode: null,
  Gender: null,
  FirstName: null,
  LastName: null,
  DateOfBirthDay: null,
  DateOfBirthMonth: null,
  DateOfBirthYear: null,
  Email: null,
  Phone: null,
  Password: null,
  ConfirmPassword: null,
};

const welcomeText = ['Welcome to Korvalo!', '¡Te damos la bienvenida a Korvalo!', 'أهلًا بك في كورفالو!'] as const;
const codeSentText = [
  'We’ve sent you a message. Follow it to set a new password.',
  'Te hemos enviado un mensaje. Síguelo para elegir una contraseña nueva.',
  'أرسلنا إليك رسالة. اتبعها لاختيار كلمة مرور جديدة.',
] as const;
const unknownEmailText = [
  'We don’t know this email address.',
  'No conocemos este correo.',
  'لا نعرف هذا البريد الإلكتروني.',
] as const;
const passwordChangedText = [
  'Your new password is set.',
  'Tu contraseña nueva ya está lista.',
  'تم ضبط كلمة مرورك الجديدة.',
] as const;

/**
 * An action that reads `member` is closed to guests, here only the change of a password. The
 * others have to work without a login, so they take the customer from the request or the session
 * from the token.
 */
export const account: Actions = {
  'POST Customer/GetLogin': (_request, { market }) => ({
    ...success,
    r: encryptJson<SignInSettings>({
      customerSettings: market.settings.customer,
      AvailableCountries: countriesWithDialingCodes(),
    }),
  }),

  'POST Customer/PostLogin': ({ s, l }: { s: LoginRequest; l: string }, { market, site }) => {
    const { OtpEnabled, PasswordEnabled, SignInOtpEnabled } = market.settings.customer;
    // A code is asked for if codes are on and either signing in requires them or there are no
    // passwords to use instead.
    const needsCode = OtpEnabled && (SignInOtpEnabled || !PasswordEnabled);
    // At least one proof is required. With passwords and codes both off, `needsCode` is false and
    // so `needsPassword` becomes true; with codes on and passwords off, the code alone is enough;
    // with all three settings on, both are needed.
    const login = market.customers.signIn(s, { needsCode, needsPassword: PasswordEnabled || !needsCode });
    if (!login) return { Status: ApiResultStatus.CustomerNotFound };
    const { customer, isConfirmed, token } = login;
    // The chosen language is stored only once the login is confirmed, so that somebody without the
    // code can't change the customer's setting. `isLanguage` has to come first, because the cast
    // checks nothing.
    if (isConfirmed && isLanguage(l)) customer.language = Number(l) as Customer['language'];
    const reply = isConfirmed ? confirmedLogin(customer, token, Number(l), site) : unconfirmedLogin(token);
    return { ...success, r: encryptJson(reply) };
  },

  'POST Common/GenerateAndSendSendOTP': ({ s }: { s: OtpRequest }, { language, market }) => {
    // The result of `sendCode` isn't used: unless it throws, the reply is the same.
    market.customers.sendCode(s, language);
    return { r: 'sent' };
  },

  'POST Customer/GetRegister': ({ c }: { c: string }, { countryId, market }) => {
    // Without a code nothing is looked up. An unknown code doesn't stop the registration: the form
    // then has no referral code and `IsValidReferralCode` is false.
    const inviter = c ? market.customers.byReferralCode(c) : undefined;
    const form: RegistrationData = {
      ...market.settings.customer,
      ...market.settings.registration,
      ...emptyRegistration,
      AvailableCountries: countriesWithDialingCodes(),
      DefaultCountry: countryId,
      ReferralCode: inviter?.referralCode ?? null,
      IsValidReferralCode: !!inviter,
    };
    return { ...success, r: encryptJson(form) };
  },

  'POST Customer/PostRegister': ({ s }: { s: RegistrationData; l: string }, { language, market }) => {
    // The welcome is reached only if `register` returns; when it throws, there is no success to
    // report.
    register(s, language, market);
    return { ...success, r: translate(welcomeText, language) };
  },

  /** Signing in with a social account always fails, because anybody could send the id of somebody else's account. */
  'POST Customer/CheckIsUserExist': () => ({ Status: ApiResultStatus.Fail }),

  'POST customer/PasswordRecoverySend': ({ s }: { s: PasswordRecovery }, { language, market }) => {
    const email = textFromRequest(s.Email).trim().toLowerCase();
    const customer = market.customers.find(email);
    if (customer?.email.toLowerCase() !== email)
      return { Status: ApiResultStatus.Fail, r: translate(unknownEmailText, language) };
    const recoveryId = market.recoveries.start(customer, language);
    // `l` is in the reply only if `start` returned an id. The app sends that id back as `cid` when
    // it sets the new password.
    return { ...success, r: translate(codeSentText, language), ...(recoveryId && { l: encryptJson(recoveryId) }) };
  },

  'POST customer/ResetPassword': ({ s, cid }: { s: NewPassword; cid: number }, { language, market }) => {
    market.recoveries.finish(Number(cid), { code: s.Otp, password: s.NewPassword, repeated: s.ConfirmPass });
    return { r: translate(passwordChangedText, language), e: null };
  },

  'POST customer/PostChangePassword': ({ s }: { s: PasswordChange }, { language, market, member, token }) => {
    // Takes the current token too, and hands the one that `change` returns to the app in `l`.
    const newToken = market.recoveries.change(member, s, token);
    return { r: translate(passwordChangedText, language), e: null, l: newToken };
  },

  'POST Customer/Logout': (_request, { market, token }) => {
    market.customers.endSession(token);
    return {};
  },
};
