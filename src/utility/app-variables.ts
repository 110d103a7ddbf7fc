import { Service } from '@angular/core';
import { ApiEnvironment, CustomerRole } from '../common/enums.ts';
import { environment } from '../environments/environment.ts';
import type { BookingDataModel } from '../records/booking.ts';
import type { UserLocation } from '../records/location.ts';
import type { AppMenuItem, CountryConfig, Currency, Language, MenuEntry, ShopType } from '../records/shell.ts';
import type { WishlistEntry } from '../records/shop.ts';
import { reactiveRecord } from './reactive-record.ts';

type Optional<T> = T | undefined;

/** The first page if the operator's settings name no page, or one that doesn't exist. */
export const builtInFirstPage = '/app/tabs/food-delivery-home';

const createInitialValues = () => ({
  // server and environment
  apiEnvironment: environment.apiEnvironment,
  BaseURL: '',
  APIBASE: '',
  API_URL: '',
  /** The prefix of the keys with which `LocalStore` stores its data. */
  appIdToUse: 'ZUVO_140524',

  /** The operator's time zone. If it is empty, the time zone of the device is used. */
  operatorTimeZone: '',
  /** How many milliseconds the server's clock is ahead of the device's clock. */
  serverClockAheadMs: 0,

  // signed-in customer; `isLogin` and `isLoggedIn` always have the same value
  isLogin: false,
  isLoggedIn: false,
  loginToken: '',
  customerId: 0,
  username: '' as string | null,
  fullName: '',
  Memno: '',
  memId: '',
  memPictureId: '',
  memNotificationStatus: false,
  mobileNumber: '',
  userReferralCode: '',
  profilePictureUrl: '../assets/no-image.png' as string | null,
  isAccountDeleted: false,
  RoleId: CustomerRole.Registered as number,
  VendorTypeId: 0,
  isEwalletPasswordVerified: false,

  // country, language and currency
  selectedCountryId: 1,
  selectedCountry: {} as Partial<CountryConfig>,
  availableCountries: [] as CountryConfig[],
  selectedLanguageId: 0,
  selectedLanguage: {} as Partial<Language>,
  availableLanguages: [] as Optional<Language[]>,
  LanguageVersion: undefined as Optional<number | string>,
  selectedCurrencyId: 0 as Optional<number | string>,
  selectedCurrency: {} as Optional<Partial<Currency>>,
  availableCurrency: [] as Optional<Currency[]>,
  currencySymbol: '$',
  changeDirection: 'ltr' as 'ltr' | 'rtl',

  // shop type and place
  shopType: {} as Partial<ShopType>,
  shopTypeName: '',
  defaultLatitude: 0,
  defaultLongitude: 0,
  latitude: undefined as Optional<number | string>,
  longitude: undefined as Optional<number | string>,
  userLocation: undefined as Optional<UserLocation>,
  IsGoogleMapEnabled: false,
  googleMapApiKey: '',

  // counters, and values that pages share
  serviceCartCount: 0,
  wishlistCount: 0,
  usersWishList: [] as Optional<WishlistEntry[]>,
  notifyCount: 0,
  isServiceBookingCartAdded: false,
  isDataLoadedOnPage: false,
  isNearByVendorAvailable: false,
  isOnNormalOrder: undefined as Optional<boolean>,
  isOnSubscriptionOrder: undefined as Optional<boolean>,
  bookingDataModel: undefined as BookingDataModel | undefined,
  noRecordText: undefined as Optional<string>,

  // the operator's settings; the values here apply until they are loaded
  OtpTimeoutInSeconds: 45,
  orderDetailsTrackingInterval: 30000,
  CustomerAppOnAppInitFirstPagePath: builtInFirstPage,
  CustomerAppAndroidStoreUrl: '',
  CustomerAppIOSStoreUrl: '',
  CustomerAppAndroidServiceStatus: false,
  CustomerAppAppleServiceStatus: true,
  CustomerAppAndroidServiceDownMessage: 'Application is under maintenance.',
  CustomerAppAppleServiceDownMessage: 'Application is under maintenance.',
  CustomerAppAndroidServiceUpDateTime: '',
  CustomerAppStatusbarBackgroundColorByHexString: undefined as Optional<string>,
  CustomerAppName: undefined as Optional<string>,
  CustomerAppMenuJson: undefined as Optional<string>,
  CustomerAppResetDate: undefined as Optional<string>,
  AppUpdateMessage: undefined as Optional<string>,
  ShowAppOnBoarding: undefined as Optional<boolean>,
  shareAppMessage: undefined as Optional<string>,
  defaultMap: undefined as unknown,
  UpdateLanguageStringFromAPI: undefined as Optional<boolean>,
  googleProjectNumber: undefined as Optional<string>,
  GoogleConnectClientId: undefined as Optional<string>,
  FacebookClientId: undefined as Optional<string>,
  AppleClientId: undefined as Optional<string>,
  IOSAppId: '',
  OneSignalAppId: '',
  IOSOneSignalAppId: '',
  PagingRecordCount: '10' as number | string,
  CustomerAppOrderAttachmentImagesLimit: 5,
  CustomerAppOrderAttachmentVideosLimit: 1,
  IsChatAttachmentAllowed: true,
  allowCustomerToPauseIndividualSubscription: false,
  AllowCustomersToUploadAvatars: undefined as Optional<boolean>,
  SupportWhatsAppNumber: undefined as Optional<string>,
  MinimumYearsForDOB: undefined as Optional<number>,
  themeNumber: undefined as Optional<number>,
  tabTemplate: undefined as Optional<number>,
  homePageTemplateId: undefined as Optional<number>,
  PlaceOrderFromWebEnabled: undefined as Optional<boolean>,
  maxSizeInBytes: undefined as Optional<number>,
  maxSizeAddMoneyBankReceipt: undefined as Optional<number>,
  AppSetupNote: undefined as Optional<string>,
  AppUpdateNote: undefined as Optional<string>,
  appMenu: [] as AppMenuItem[],
  memberMenu: [] as MenuEntry[],

  // version and update
  runningAppVersion: '',
  appCurrentVersion: '',
  isMandatoryUpdate: false,
  doNotShowUpdateAgain: false,
  doNotShowUpdateForVersion: '',
  updatePageDissmiss: false,
  appPackageName: '',
  PROD_BUILD: false,

  // texts of the pages that can open before the labels are loaded
  NoInternet: 'No Internet Access',
  NoInternetMsg: 'Please check your Internet connection and try again.',
  Retry: 'Retry',
  NoAccess: 'No Access',
  CloseApp: 'Close App',

  // the layout, which depends on the width of the screen
  screenWidth: undefined as Optional<number>,
  colSize: 6,
  slidePreview: undefined as Optional<number>,
  brandsSlidePreview: undefined as Optional<number>,
  bannerSlidesPerView: undefined as Optional<number>,
  appsSlidesPerView: undefined as Optional<number>,
  isNavigation: undefined as Optional<boolean>,

  // lists, formats and filters
  recordPerPageCount: 10,
  dateAndTimeFormat: "d,MMM''yy | h:mm a",
  filterModel: { IsPureVeg: false, IsFavroites: false, IsPreviousOrder: false, IsRating: false, DeliveryMethodId: 1 },
  sortTypeList: [
    {
      id: 1,
      name: 'Sort',
      isShow: true,
      isSelect: false,
      option: [
        { id: 1, text: 'Distance: Low To High', isOptionShow: true },
        { id: 2, text: 'Distance: High To Low', isOptionShow: true },
        { id: 3, text: 'Rating: High To Low', isOptionShow: true },
        { id: 4, text: 'Rating: Low To High', isOptionShow: true },
        { id: 5, text: 'Cost: Low To High', isOptionShow: false },
        { id: 6, text: 'Cost: High To Low', isOptionShow: false },
        { id: 7, text: 'Booking Time: Low To High', isOptionShow: true },
        { id: 8, text: 'Booking Time: High To Low', isOptionShow: true },
      ],
    },
    { id: 2, name: 'Nearest', isShow: true, isSelect: false },
    { id: 3, name: 'Rating 4.0+', isShow: true, isSelect: false },
    { id: 4, name: 'Previously Booked', isShow: true, isSelect: false },
    { id: 5, name: 'Favourites', isShow: true, isSelect: false },
    { id: 6, name: 'Pure Veg', isShow: true, isSelect: false },
  ] as FilterChip[],
  firebaseConfig: environment.configurationProject,
});

/** A button that sorts or filters the nearby vendors. Only the first one has `option`, the list of ways to sort. */
export interface FilterChip {
  id: number;
  name: string;
  isShow: boolean;
  isSelect: boolean;
  option?: { id: number; text: string; isOptionShow: boolean }[];
}

/**
 * The data that the whole application shares. To change a list or a nested record, assign a new one, because pages
 * don't notice a change inside the old one.
 */
@Service()
export class AppVariables extends reactiveRecord(createInitialValues) {
  setApiLink(countryId: number): void {
    const site = environment.sites[this.apiEnvironment][countryId];
    this.BaseURL = site ? new URL(site.replace(/\/?$/, '/'), location.origin).href : '';
    this.APIBASE = site ? `${this.BaseURL}api/` : '';
  }

  getApiUrl(): string {
    this.setApiLink(this.selectedCountryId);
    return this.APIBASE;
  }

  getBaseUrl(): string {
    this.setApiLink(this.selectedCountryId);
    return this.BaseURL;
  }

  getApiEnvironment(): keyof typeof ApiEnvironment {
    return environmentName(this.apiEnvironment);
  }
}

export function environmentName(environment: ApiEnvironment): keyof typeof ApiEnvironment {
  switch (environment) {
    case ApiEnvironment.LIVE:
      return 'LIVE';
    case ApiEnvironment.UAT:
      return 'UAT';
    default:
      return 'QEX';
  }
}
