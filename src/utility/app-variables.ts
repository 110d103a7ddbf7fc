import { Service } from '@angular/core';
import { ApiEnvironment, CustomerRole } from '../common/enums.ts';
import { environment } from '../environments/environment.ts';
import type { BookingDataModel } from '../records/booking.ts';
import type { UserLocation } from '../records/location.ts';
import type { AppMenuItem, CountryConfig, Currency, Language, MenuEntry, ShopType } from '../records/shell.ts';
import type { WishlistEntry } from '../records/shop.ts';
import { reactiveRecord } from './reactive-record.ts';

type Late<T> = T | undefined;

/** Opens first where the operator's settings name no other page, or one that doesn't exist. */
export const builtInFirstPage = '/app/tabs/food-delivery-home';

const fields = () => ({
  // server and environment
  apiEnvironment: environment.apiEnvironment,
  BaseURL: '',
  APIBASE: '',
  API_URL: '',
  /** Stands before every key of the local storage. */
  appIdToUse: 'ZUVO_140524',

  // the operator's clocks: their time zone, empty for the device's, and how many milliseconds they are ahead of its own
  operatorZone: '',
  operatorAhead: 0,

  // signed-in customer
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
  availableLanguages: [] as Late<Language[]>,
  LanguageVersion: undefined as Late<number | string>,
  selectedCurrencyId: 0 as Late<number | string>,
  selectedCurrency: {} as Late<Partial<Currency>>,
  availableCurrency: [] as Late<Currency[]>,
  currencySymbol: '$',
  changeDirection: 'ltr' as 'ltr' | 'rtl',

  // shop type and place
  shopType: {} as Partial<ShopType>,
  shopTypeName: '',
  defaultLatitude: 0,
  defaultLongitude: 0,
  latitude: undefined as Late<number | string>,
  longitude: undefined as Late<number | string>,
  userLocation: undefined as Late<UserLocation>,
  IsGoogleMapEnabled: false,
  googleMapApiKey: '',

  // counters and what pages share
  serviceCartCount: 0,
  wishlistCount: 0,
  usersWishList: [] as Late<WishlistEntry[]>,
  notifyCount: 0,
  isServiceBookingCartAdded: false,
  isDataLoadedOnPage: false,
  isNearByVendorAvailable: false,
  isOnNormalOrder: undefined as Late<boolean>,
  isOnSubscriptionOrder: undefined as Late<boolean>,
  bookingDataModel: undefined as BookingDataModel | undefined,
  noRecordText: undefined as Late<string>,

  // copies of the remote configuration
  OtpTimeoutInSeconds: 45,
  orderDetailsTrackingInterval: 30000,
  CustomerAppOnAppInitFirstPagePath: builtInFirstPage,
  CustomerAppAndroidStoreUrl: '',
  CustomerAppIOSStoreUrl: '',
  CustomerAppAndroidServiceStatus: false,
  CustomerAppAppleServiceStatus: true,
  CustomerAppAndroidServiceDownMessage: 'Application is under maintenance.',
  CustomerAppAppleServiceDownMessage: 'Application is under maintenance.',
  CustomerAppAndroidServiceUpDateTime: '11-02-2018 00=00=00',
  CustomerAppStatusbarBackgroundColorByHexString: undefined as Late<string>,
  CustomerAppName: undefined as Late<string>,
  CustomerAppMenuJson: undefined as Late<string>,
  CustomerAppResetDate: undefined as Late<string>,
  AppUpdateMessage: undefined as Late<string>,
  ShowAppOnBoarding: undefined as Late<boolean>,
  shareAppMessage: undefined as Late<string>,
  defaultMap: undefined as unknown,
  UpdateLanguageStringFromAPI: undefined as Late<boolean>,
  googleProjectNumber: undefined as Late<string>,
  GoogleConnectClientId: undefined as Late<string>,
  FacebookClientId: undefined as Late<string>,
  AppleClientId: undefined as Late<string>,
  IOSAppId: '',
  OneSignalAppId: '',
  IOSOneSignalAppId: '',
  PagingRecordCount: '10' as number | string,
  CustomerAppOrderAttachmentImagesLimit: 5,
  CustomerAppOrderAttachmentVideosLimit: 1,
  IsChatAttachmentAllowed: true,
  allowCustomerToPauseIndividualSubscription: false,
  AllowCustomersToUploadAvatars: undefined as Late<boolean>,
  SupportWhatsAppNumber: undefined as Late<string>,
  MinimumYearsForDOB: undefined as Late<number>,
  themeNumber: undefined as Late<number>,
  tabTemplate: undefined as Late<number>,
  homePageTemplateId: undefined as Late<number>,
  PlaceOrderFromWebEnabled: undefined as Late<boolean>,
  maxSizeInBytes: undefined as Late<number>,
  maxSizeAddMoneyBankReceipt: undefined as Late<number>,
  AppSetupNote: undefined as Late<string>,
  AppUpdateNote: undefined as Late<string>,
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

  // texts of the pages that stand before the application
  NoInternet: 'No Internet Access',
  NoInternetMsg: 'Please check your Internet connection and try again.',
  Retry: 'Retry',
  NoAccess: 'No Access',
  CloseApp: 'Close App',

  // the screen, by its width
  screenWidth: undefined as Late<number>,
  colSize: 6,
  slidePreview: undefined as Late<number>,
  brandsSlidePreview: undefined as Late<number>,
  bannerSlidesPerView: undefined as Late<number>,
  appsSlidesPerView: undefined as Late<number>,
  isNavigation: undefined as Late<boolean>,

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
  ] as SortType[],
  firebaseConfig: environment.configurationProject,
});

/** A chip above the near-by vendors; the first one opens the ways to sort. */
export interface SortType {
  id: number;
  name: string;
  isShow: boolean;
  isSelect: boolean;
  option?: { id: number; text: string; isOptionShow: boolean }[];
}

/** The one record that the whole application shares. Lists and records in it are replaced, never changed in place. */
@Service()
export class AppVariables extends reactiveRecord(fields) {
  setApiLink(countryId: number): void {
    const site = environment.sites[this.apiEnvironment][countryId];
    this.BaseURL = site ? new URL(site, location.origin).href : '';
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
