import type { DiallingCountry } from '../../records/account.ts';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import type { CountryConfig, Currency, Language, ShopType } from '../../records/shell.ts';
import type { WishlistEntry } from '../../records/shop.ts';
import type { UnsentMessage } from '../../records/support.ts';
import type { SortType } from '../app-variables.ts';

declare const plain: unique symbol;
/** Large, and no secret: it lies in the store as it is. */
type Plain = string & { [plain]: true };

/** The login. It ends with this, whoever ends it. */
export interface LoginData {
  isLogin: boolean;
  loginToken: string;
  customerId: number;
  memFullName: string;
  memId: string;
  memPictureId: string;
  memProfuilePictureUrl: string;
  memNotificationStatus: boolean;
  customerEmail: string;
  mobileNumber: string;
  userReferralCode: string;
  /** In which amounts come. */
  selectedCurrencyId: number;
  previousPagePath: string;
  previousPagePathProductId: number;
  lastHomePage: Plain;
}

/** Something was sent at that moment, and nobody has said yet what has become of it. `before`: its like until then. */
interface PendingPurchase {
  at: number;
  before: number[];
}

/** What was typed, by the path of its control. */
export type TypedForm = Record<string, string | number | boolean>;

/** The customer's own. It goes when they sign out, and waits for them when the server has ended their login. */
export interface CustomerData {
  /** Whose all this is. */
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
  /** By form: what was typed there when the login ended. */
  typedForms: Record<string, TypedForm | undefined>;
  /** What the customer has written for the provider, and in which service cart. */
  bookingNote: { cart: number | string; text: string };
  bookingUnderWay: PendingPurchase;
  orderUnderWay: PendingPurchase;
  planUnderWay: PendingPurchase;
}

/** What holds for whoever uses the device. */
export interface DeviceData {
  /** With which somebody signed in last: it fills in the form. */
  userName: string;
  OneSignalPushPlayerId: string;
  /** The country as chosen, or the one whose dialling code the last sign-in used. */
  CountryCode: CountryConfig | DiallingCountry;
  selectedCountryId: number;
  selectedLanguageId: number;
  /** What somebody has chosen on this device, and whether the server has taken it for the present login. */
  namedCurrency: { id: number; isTaken: boolean };
  selectedTopCategory: ShopType;
  selectedTopCategoryName: string;
  doNotShowAgainUpdate: boolean;
  doNotShowUpdateForVersion: string;
  /** The phone application has been offered over a menu. */
  isAppOffered: boolean;
  /** The chip above the near-by vendors that was tapped last. */
  isFilterSelected: SortType;
}

/** The operator's settings. */
export interface OperatorData {
  languageLabels: Plain;
  fetchedLanguageId: Plain;
  memberMenu: Plain;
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

/**
 * What outlives a run, by its key in `localstorageKeys`, and whose it is. Texts are stored as they are, everything else as
 * JSON.
 */
export interface Stored extends LoginData, CustomerData, DeviceData, OperatorData {}

type KeysOf<Kind> = { [Key in keyof Stored]: Stored[Key] extends Kind ? Key : never }[keyof Stored];
export type StoredPlain = KeysOf<Plain>;
export type StoredText = Exclude<KeysOf<string>, StoredPlain>;
export type StoredRecord = Exclude<keyof Stored, StoredText | StoredPlain>;
