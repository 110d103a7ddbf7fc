import type { UserRegistrationType } from '../utility/enums.ts';
import type { SelectListItem } from './envelope.ts';

/** How customers sign in and what sign-up asks for. */
export interface CustomerSettings {
  UserRegistrationType: UserRegistrationType;
  PasswordEnabled: boolean;
  OtpEnabled: boolean;
  SignInOtpEnabled: boolean;
  PhoneEnabled: boolean;
  EmailAddressEnabled: boolean;
  SocialSigninGoogleEnabled: boolean;
  SocialSigninFacebookEnabled: boolean;
  SocialSigninAppleEnabled: boolean;
  iOSSocialSigninAppleEnabled: boolean;
}

export interface SignInSettings {
  customerSettings: CustomerSettings;
  AvailableCountries: SelectListItem[];
}

/** A country of the sign-in page with its dialling code, such as "+91". */
export interface DiallingCountry extends SelectListItem {
  CountryCode: string;
}

export interface LoginRequest {
  Username: string;
  CountryCode?: string;
  Password?: string;
  PushPlayerId?: string;
  CustomerRoleId: number;
  VendorTypeId: number;
  /** The code that the customer typed, when the sign-in needs one. */
  Otp?: string;
}

export interface LoginResponseData {
  FullName: string;
  Email: string;
  CustomerId: number;
  MemId: string;
  PictureId: string;
  Token: string;
  NotificationStatus: boolean;
  MemNo: string;
  MobileNumber: string;
  ReferralCode: string;
  ProfilePictureUrl: string;
  SelectedCurrencyId: number;
  SelectedLanguageId: number;
}

/** One request for a one-time code. The code modal leaves the typed code in `otp`. */
export interface OtpModel {
  email?: string;
  mobileNumber?: string;
  countryCode?: string;
  otpType?: number;
  ReferralCode?: string;
  otp?: string;
}

/** The same request on its way to the server. */
export interface OtpRequest {
  email?: string;
  phoneNumber?: string;
  otpType?: number;
  CustomerRoleId: number;
  ReferralCode?: string;
  CountryCode?: string;
}

/** Asks whether a social account has signed up. */
export interface SocialLoginRequest extends LoginRequest {
  SocialAccountId: string;
  IsSocialSignIn: true;
}

/** The registration form with its settings, completed by the customer. */
export interface RegistrationData {
  AvailableCountries: SelectListItem[];
  DefaultCountry: string;
  ReferralRewardEnabled: boolean;
  PhoneEnabled: boolean;
  CustomerRoleId: number;
  CustomerPushPlayerId: string;
  Otp?: string;
}

export interface PasswordRecovery {
  Email: string;
  RoleId: number;
  VendorTypeId: 0;
}

export interface NewPassword {
  NewPassword: string;
  ConfirmPass: string;
  /** The code that was mailed for it. */
  Otp?: string;
}

export interface PasswordChange {
  OldPassword: string;
  NewPassword: string;
  ConfirmPass: string;
}

/** The profile, which goes back as it was edited. */
export interface CustomerInfo {
  Id: number;
  CustomerRoleId: number;
  FirstName: string;
  LastName: string;
  Email: string;
  Phone: string;
  CustomerAvatarModel: { AvatarUrl: string } | null;
}

export interface DeletionReason {
  Key: string;
}
