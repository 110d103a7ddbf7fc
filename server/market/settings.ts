import { UserRegistrationType } from '../../src/common/enums.ts';
import type { CustomerSettings, ProfileSettings, RegistrationSettings } from '../../src/records/account.ts';
import type { ServiceBookingSettings } from '../../src/records/booking.ts';

/** The settings that the operator can change while the server runs. */
export const initialSettings = () => ({
  customer: {
    UserRegistrationType: UserRegistrationType.Standard,
    PasswordEnabled: true,
    OtpEnabled: true, // for codes at registration; codes at sign-in need the next setting too
    SignInOtpEnabled: false,
    PhoneEnabled: true,
    EmailAddressEnabled: true,
    SocialSigninGoogleEnabled: false,
    SocialSigninFacebookEnabled: false,
    SocialSigninAppleEnabled: false,
    iOSSocialSigninAppleEnabled: false,
  } as CustomerSettings,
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
  /** If true, customers who forgot their password can set a new one; otherwise the operator writes to them. */
  canResetPassword: true,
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
  } as Omit<ProfileSettings, 'emailAddressNonEditable'>,
  /** If true, address forms have lists of cities and postal codes; otherwise customers type them. */
  areCitiesListed: true,
  /**
   * Whether wallets need passwords, how much of one order can be paid from the wallet, and the smallest sub-total of an
   * order for which the wallet can be used. Amounts are in dollars; 0 means no limit.
   */
  wallet: { hasPasswords: true, maxPerOrder: 0, minSubTotal: 0 },
  /** If true, customers can pause a single subscription; otherwise only all of them together. */
  canPauseSingleSubscription: true,
  storefront: {
    HomeDeliveryEnabled: true,
    PickupInStoreEnabled: true,
    ShowDeliveryMethodsOnHomepage: true,
    /** If true, a category on the home page opens a list of products instead of vendors. */
    ShowProductCategoriesWithProductsOnHomepage: false,
    /** Ids of the shop types whose home page shows no vendors. */
    shopTypesWithoutVendors: [] as number[],
  },
  /**
   * The types and places of bookings that are offered, and those that are selected at first. "InCall" means at the
   * provider's place, "OutCall" at the customer's.
   */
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
  /** Values that replace those in `server/hosted/configuration.ts`, by key. */
  configuration: {} as Record<string, unknown>,
});

export type Settings = ReturnType<typeof initialSettings>;
