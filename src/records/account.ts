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

/** The data for requesting a one-time code. Afterwards, `otp` contains the code that the customer has typed. */
export interface OtpModel {
  email?: string;
  mobileNumber?: string;
  countryCode?: string;
  otpType?: number;
  ReferralCode?: string;
  otp?: string;
}

export interface OtpRequest {
  email?: string;
  phoneNumber?: string;
  otpType?: number;
  CustomerRoleId: number;
  ReferralCode?: string;
  CountryCode?: string;
}

/** The request to sign in with a social account. It succeeds only if a customer has registered with this account. */
export interface SocialLoginRequest extends LoginRequest {
  SocialAccountId: string;
  IsSocialSignIn: true;
}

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
  /** True if the customer was invited by a link with a valid referral code. */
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
  Otp?: string;
  SocialAccountId?: string;
  IsSocialSignIn?: boolean;
}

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
  Otp?: string;
}

export interface PasswordChange {
  OldPassword: string;
  NewPassword: string;
  ConfirmPass: string;
}

export interface ProfileSettings {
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
  /** Received as "/Date(1735689600000)/", and sent as "2025-01-01". */
  DateOfIncorporation: string | null;
  HowDoYouCameToKnowAboutUs: string | null;
  Signature: string | null;
  CountryId: number | string | null;
  StateProvinceId: number | string | null;
  State: string | null;
  /** The city's id in the list. For a typed city: -1 if the list doesn't contain it, 0 if there is no list. */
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
export interface CustomerInfo extends ProfileSettings, ProfileValues {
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
  Description: string;
}
