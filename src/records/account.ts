import type { UserRegistrationType } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import type { ZipPostalCode } from './location.ts';

/** The settings of the sign-in and sign-up pages. */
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

/** The data to ask for a one-time code. The modal writes the typed code into `otp`. */
export interface OtpModel {
  email?: string;
  mobileNumber?: string;
  countryCode?: string;
  otpType?: number;
  ReferralCode?: string;
  otp?: string;
}

/** The record that is sent to ask for a one-time code. */
export interface OtpRequest {
  email?: string;
  phoneNumber?: string;
  otpType?: number;
  CustomerRoleId: number;
  ReferralCode?: string;
  CountryCode?: string;
}

/** Asks whether a social account is already registered. */
export interface SocialLoginRequest extends LoginRequest {
  SocialAccountId: string;
  IsSocialSignIn: true;
}

/** The fields that the sign-up page shows, and which of them are required. */
export interface RegistrationSettings extends CustomerSettings {
  ReferralRewardEnabled: boolean;
  GenderEnabled: boolean;
  LastNameEnabled: boolean;
  LastNameRequired: boolean;
  DateOfBirthEnabled: boolean;
  DateOfBirthRequired: boolean;
  DateOfBirthMinimumAge: number;
  EmailAddressRequired: boolean;
  PhoneRequired: boolean;
  PasswordRequired: boolean;
  PasswordMinLength: number;
  CountryEnabled: boolean;
  CountryRequired: boolean;
  AcceptPrivacyPolicyEnabled: boolean;
}

/** The sign-up form with its settings. The application sends the same record back, filled in by the customer. */
export interface RegistrationData extends RegistrationSettings {
  AvailableCountries: SelectListItem[];
  DefaultCountry: number | string;
  /** The referral code from the customer's link is valid. */
  IsValidReferralCode: boolean;

  ReferralCode: string | null;
  Gender: string | null;
  FirstName: string | null;
  LastName: string | null;
  DateOfBirthDay: number | null;
  DateOfBirthMonth: number | null;
  DateOfBirthYear: number | null;
  Email: string | null;
  CountryId: number | string;
  CountryCode: string | null;
  Phone: string | null;
  Password: string | null;
  ConfirmPassword: string | null;

  ddlTimeZone?: string;
  IsContinue?: boolean;
  CustomerRoleId?: number;
  CustomerPushPlayerId?: string;
  /** The code that the customer typed, when the registration needs one. */
  Otp?: string;
  SocialAccountId?: string;
  IsSocialSignIn?: boolean;
}

/** The result of a registration with a social account. */
export interface RegistrationResult {
  MemberName: string;
  MemberId: number | string;
  Username: string;
  UsernamesEnabled: boolean;
  UsernamesasMembernoEnabled: boolean;
  Sponsor: string;
  SponsorEnabled: boolean;
  Adjusted: string;
  AdjustedEnabled: boolean;
  Position: string;
  PositionEnabled: boolean;
  LoginPassword: string;
}

/** What a social network tells about the owner of an account. */
export interface SocialLoginModel {
  uniqueId: string;
  socialLoginType: number;
  emailAddress: string;
  firstName: string;
  lastname: string;
  fromAppleSignIn?: boolean;
}

export interface PasswordRecovery {
  Email: string;
  RoleId: number;
  VendorTypeId: 0;
}

export interface NewPassword {
  NewPassword: string;
  ConfirmPass: string;
  /** The one-time code that was sent by mail. */
  Otp?: string;
}

export interface PasswordChange {
  OldPassword: string;
  NewPassword: string;
  ConfirmPass: string;
}

/** The fields that the profile shows, which of them are required, and which can't be changed. */
export interface ProfileSwitches {
  GenderEnabled: boolean;
  GenderRequired: boolean;
  FirstNameNonEditable: boolean;
  LastNameEnabled: boolean;
  LastNameRequired: boolean;
  LastNameNonEditable: boolean;
  DateOfBirthEnabled: boolean;
  DateOfBirthRequired: boolean;
  DateOfBirthMinimumAge: number;
  EmailAddressEnabled: boolean;
  EmailAddressRequired: boolean;
  /** Despite its name, true means that the customer can change the e-mail address. */
  emailAddressNonEditable: boolean;
  PhoneEnabled: boolean;
  PhoneRequired: boolean;
  PhoneNonEditable: boolean;
  CompanyEnabled: boolean;
  CompanyRequired: boolean;
  CompanyNonEditable: boolean;
  EditProfileReferralCodeEnabled: boolean;
  EditProfileDateOfIncorporationEnabled: boolean;
  EditProfileDateOfIncorporationRequired: boolean;
  HowDoYoucameToknowAboutusEnabled: boolean;
  HowDoYoucameToknowAboutusRequired: boolean;
  SignatureEnabled: boolean;
  EditProfileAddressEnabled: boolean;
  CountryEnabled: boolean;
  CountryRequired: boolean;
  StateProvinceEnabled: boolean;
  StateProvinceRequired: boolean;
  CityEnabled: boolean;
  CityRequired: boolean;
  CitySelectListEnabled: boolean;
  StreetAddressEnabled: boolean;
  StreetAddressRequired: boolean;
  StreetAddress2Enabled: boolean;
  StreetAddress2Required: boolean;
  ZipPostalCodeEnabled: boolean;
  ZipPostalCodeRequired: boolean;
  ZipPostalCodeSelectListEnabled: boolean;
  ZipPostalCodeFetchListBasedOnCitySelectListEnabled: boolean;
}

/** The values that a customer can change in the profile. */
export interface ProfileValues {
  FirstName: string | null;
  LastName: string | null;
  Gender: string | null;
  DateOfBirthDay: number | string | null;
  DateOfBirthMonth: number | string | null;
  DateOfBirthYear: number | string | null;
  Email: string | null;
  Phone: string | null;
  Company: string | null;
  /** Received as "/Date(milliseconds)/", and sent as a day, with either the day or the year first. */
  DateOfIncorporation: string | null;
  HowDoYouCameToKnowAboutUs: string | null;
  Signature: string | null;
  CountryId: number | string | null;
  StateProvinceId: number | string | null;
  State: string | null;
  /** -1 if the city was typed and not chosen from a list. */
  CityId: number | string | null;
  City: string | null;
  ZipPostalCodeId: number | string | null;
  ZipPostalCode: string | null;
  StreetAddress: string | null;
  StreetAddress2: string | null;
  Latitude: number | string | null;
  Longitude: number | string | null;
}

/** The profile. The application sends the whole record back, including fields that only the server uses. */
export interface CustomerInfo extends ProfileSwitches, ProfileValues {
  Id: number;
  CustomerRoleId: number;
  /** The referral code of the person who invited this customer. */
  ReferralCode: string | null;
  /** The customer's own referral code. */
  UniqueCode: string | null;
  AvailableCountries: SelectListItem[];
  AvailableStates: SelectListItem[];
  AvailableCities: SelectListItem[];
  AvailableZipPostalCodes: ZipPostalCode[];
  CustomerAvatarModel: { AvatarUrl: string } | null;
  AvatarMaximumSizeBytes: number;
}

export interface DeletionReason {
  Id: number;
  Name: string;
  Key: string;
}

/** A request to delete the account, which the customer can still cancel. */
export interface AccountDeletionRequest {
  Id: number;
  CreatedOnUtc: string;
  /** The reason for the deletion. */
  Description: string;
}
