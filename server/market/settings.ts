import { UserRegistrationType } from '../../src/common/enums.ts';
import type { CustomerSettings, ProfileSwitches, RegistrationSettings } from '../../src/records/account.ts';
import type { ServiceBookingSettings } from '../../src/records/booking.ts';

/** What the operator can switch while the server runs. */
export const startSettings = () => ({
  customer: {
    UserRegistrationType: UserRegistrationType.Standard,
    PasswordEnabled: true,
    OtpEnabled: true, // new customers confirm by code; signing in needs the next one, too
    SignInOtpEnabled: false,
    PhoneEnabled: true,
    EmailAddressEnabled: true,
    SocialSigninGoogleEnabled: false,
    SocialSigninFacebookEnabled: false,
    SocialSigninAppleEnabled: false,
    iOSSocialSigninAppleEnabled: false,
  } as CustomerSettings,
  /** What sign-up asks for, beside how customers sign in. */
  registration: {
    ReferralRewardEnabled: true,
    GenderEnabled: false,
    LastNameEnabled: true,
    LastNameRequired: true,
    DateOfBirthEnabled: true,
    DateOfBirthRequired: false,
    DateOfBirthMinimumAge: 16,
    EmailAddressRequired: true,
    PhoneRequired: true,
    PasswordRequired: true,
    PasswordMinLength: 8,
    CountryEnabled: true,
    CountryRequired: true,
    AcceptPrivacyPolicyEnabled: true,
  } as Omit<RegistrationSettings, keyof CustomerSettings>,
  /** Customers choose a new password in the application; otherwise the operator writes to them. */
  canResetPassword: true,
  /** What the profile shows and asks for. */
  profile: {
    GenderEnabled: true,
    GenderRequired: false,
    FirstNameNonEditable: false,
    LastNameEnabled: true,
    LastNameRequired: true,
    LastNameNonEditable: false,
    DateOfBirthEnabled: true,
    DateOfBirthRequired: false,
    DateOfBirthMinimumAge: 16,
    EmailAddressEnabled: true,
    EmailAddressRequired: true,
    PhoneEnabled: true,
    PhoneRequired: true,
    PhoneNonEditable: true,
    CompanyEnabled: true,
    CompanyRequired: false,
    CompanyNonEditable: false,
    EditProfileReferralCodeEnabled: true,
    EditProfileDateOfIncorporationEnabled: false,
    EditProfileDateOfIncorporationRequired: false,
    HowDoYoucameToknowAboutusEnabled: true,
    HowDoYoucameToknowAboutusRequired: false,
    SignatureEnabled: true,
    EditProfileAddressEnabled: true,
    CountryEnabled: true,
    CountryRequired: true,
    StateProvinceEnabled: true,
    StateProvinceRequired: false,
    CityEnabled: true,
    CityRequired: false,
    CitySelectListEnabled: true,
    StreetAddressEnabled: true,
    StreetAddressRequired: false,
    StreetAddress2Enabled: true,
    StreetAddress2Required: false,
    ZipPostalCodeEnabled: true,
    ZipPostalCodeRequired: false,
    ZipPostalCodeSelectListEnabled: true,
    ZipPostalCodeFetchListBasedOnCitySelectListEnabled: true,
  } as Omit<ProfileSwitches, 'emailAddressNonEditable'>,
  /** Addresses take city and postal code from lists; otherwise both are typed. */
  areCitiesListed: true,
  /** Whether wallets ask for their passwords, and what one may pay of an order, in dollars. 0: no limit. */
  wallet: { hasPasswords: true, mostPerOrder: 0, smallestSubTotal: 0 },
  /** Customers can pause each subscription for itself; otherwise all at once. */
  canPauseSingly: true,
  /** What the home page offers. */
  storefront: {
    HomeDeliveryEnabled: true,
    PickupInStoreEnabled: true,
    ShowDeliveryMethodsOnHomepage: true,
    /** Categories lead to products, not to vendors. */
    ShowProductCategoriesWithProductsOnHomepage: false,
    /** Shop types whose home page shows no vendors. */
    withoutVendors: [] as number[],
  },
  /** How services can be booked, and what is chosen in advance. */
  booking: {
    LookingForInCallEnabled: true,
    LookingForOutCallEnabled: true,
    LookingForInCallSelected: true,
    LookingForOutCallSelected: false,
    BookingTypeBookNowEnabled: true,
    BookingTypeSingleShiftEnabled: true,
    BookingTypeMultiShiftEnabled: true,
    BookingTypeBookNowSelected: false,
    BookingTypeSingleShiftSelected: true,
    BookingTypeMultiShiftSelected: false,
  } as ServiceBookingSettings,
  /** Keys of the configuration document that differ from the starting ones. */
  configuration: {} as Record<string, unknown>,
});

export type Settings = ReturnType<typeof startSettings>;
