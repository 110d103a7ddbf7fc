import type { LoginRequest, LoginResponseData, OtpRequest, SignInSettings } from '../../src/records/account.ts';
import { ApiResultStatus } from '../../src/utility/enums.ts';
import { seal } from '../cipher.ts';
import { countries } from '../data/countries.ts';
import type { Customer } from '../market/account/customers.ts';
import { isLanguage } from '../texts.ts';
import type { Actions } from './action.ts';

const signInData = (customer: Customer, token: string, language: number): LoginResponseData => ({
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
  ProfilePictureUrl: '',
  SelectedCurrencyId: customer.currency,
  SelectedLanguageId: language,
});

/** Tells a client that still has to confirm by code nothing but the token to confirm with. */
const unconfirmed = (token: string): LoginResponseData => ({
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

export const account: Actions = {
  'POST Customer/GetLogin': (_request, { market }) => ({
    Status: ApiResultStatus.Success,
    r: seal<SignInSettings>({
      customerSettings: market.settings.customer,
      AvailableCountries: countries.map(({ id, name, dialling }) => ({
        Text: `${name} (+${dialling})`,
        Value: String(id),
      })),
    }),
  }),

  'POST Customer/PostLogin': ({ s, l }: { s: LoginRequest; l: string }, { market }) => {
    const { OtpEnabled, PasswordEnabled, SignInOtpEnabled } = market.settings.customer;
    const needsCode = OtpEnabled && SignInOtpEnabled;
    const accepted = market.customers.signIn(s, { needsCode, needsPassword: PasswordEnabled || !needsCode });
    if (!accepted) return { Status: ApiResultStatus.CustomerNotFound };
    const { customer, isAlive, token } = accepted;
    if (isAlive && isLanguage(l)) customer.language = Number(l) as Customer['language'];
    const data = isAlive ? signInData(customer, token, Number(l)) : unconfirmed(token);
    return { Status: ApiResultStatus.Success, r: seal(data) };
  },

  'POST Common/GenerateAndSendSendOTP': ({ s }: { s: OtpRequest }, { language, market }) => {
    market.customers.sendCode(s, language);
    return { r: 'sent' };
  },

  'POST Customer/Logout': (_request, { market, token }) => {
    market.customers.endSession(token);
    return {};
  },
};
