import type { DiallingCountry } from '../records/account.ts';
import type { CustomerAddress, UserLocation } from '../records/location.ts';
import type { WishlistEntry } from '../records/shop.ts';
import type { UnsentMessage } from '../records/support.ts';
import type { CountryConfig, Currency, Language, ShopType } from '../records/shell.ts';
import type { SortType } from './app-variables.ts';

/** What outlives a run, by its key in `localstorageKeys`. Texts are stored as they are, everything else as JSON. */
export interface Stored {
  // the login
  isLogin: boolean;
  loginToken: string;
  customerId: number;
  userName: string;
  memFullName: string;
  memId: string;
  memPictureId: string;
  memProfuilePictureUrl: string;
  memNotificationStatus: boolean;
  customerEmail: string;
  mobileNumber: string;
  userReferralCode: string;
  OneSignalPushPlayerId: string;
  previousPagePath: string;
  previousPagePathProductId: number;

  // what belongs to one customer
  /** The customer to whom the rest of these belongs. */
  lastCustomerId: number;
  currentSelectedAddress: CustomerAddress | UserLocation;
  currentSelectedLocation: UserLocation;
  addressList: CustomerAddress[];
  usersWishList: WishlistEntry[];
  recentSearchLocation: UserLocation[];
  recentSearch: string[];
  foodDeliveryRecentSearch: string[];
  isServiceBookingCartAdded: boolean;
  /** The service that the customer has found last. */
  primaryServiceInSlotBooking: { Id: number; Name: string; isIncall: boolean; isOutCall: boolean };
  /** By conversation: what has been written there and may not have arrived. */
  unsentMessages: Record<string, UnsentMessage | undefined>;
  /** What the customer has written for the provider, and in which service cart. */
  bookingNote: { cart: number | string; text: string };

  // choices
  /** The country as chosen, or the one whose dialling code the last sign-in used. */
  CountryCode: CountryConfig | DiallingCountry;
  selectedCountryId: number;
  selectedLanguageId: number;
  /** In which amounts come. */
  selectedCurrencyId: number;
  /** What somebody has chosen on this device, and whether the server has taken it for the present login. */
  namedCurrency: { id: number; isTaken: boolean };
  selectedTopCategory: ShopType;
  selectedTopCategoryName: string;
  doNotShowAgainUpdate: boolean;
  doNotShowUpdateForVersion: string;
  /** The chip above the near-by vendors that was tapped last. */
  isFilterSelected: SortType;

  // the operator's settings
  setApiEnvironment: string;
  LanguageVersion: number | string;
  defaultLatLong: { defaultLatitude: number; defaultLongitude: number };
  /** The chosen language runs from right to left. */
  selectedDirection: boolean;
  IsMultiLingual: boolean;
  IsMultiCurrency: boolean;
  allAvailableLanguages: Language[];
  availableCurrency: Currency[];
  ShopTypeList: ShopType[];
  shopTypeListLength: number;
  StoreName: string;
  CompanyName: string;
  CompanyAddress: string;
  CompanyContact: string;
  CompanyUrl: string;
  AdminLogoUrl: string;
}

export type StoredText = { [Key in keyof Stored]: Stored[Key] extends string ? Key : never }[keyof Stored];
export type StoredRecord = Exclude<keyof Stored, StoredText>;
