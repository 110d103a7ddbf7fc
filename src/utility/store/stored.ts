import type { DiallingCountry } from '../../records/account.ts';
import type { CustomerAddress, UserLocation } from '../../records/location.ts';
import type { CountryConfig, Currency, Language, ShopType } from '../../records/shell.ts';
import type { WishlistEntry } from '../../records/shop.ts';
import type { UnsentMessage } from '../../records/support.ts';
import type { FilterChip } from '../app-variables.ts';

declare const unencrypted: unique symbol;
/** A text that is stored without encryption, because it is not secret and usually long. */
type UnencryptedText = string & { [unencrypted]: true };

/**
 * The data of the current login. It is removed when the login ends, whether the customer or the server has ended it.
 */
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
  /** The currency in which the server sends amounts. */
  selectedCurrencyId: number;
  previousPagePath: string;
  previousPagePathProductId: number;
  lastHomePage: UnencryptedText; // what the home page showed last, to show it at once on the next visit
}

/** A purchase that was sent, and whose result the customer hasn't seen yet. */
export interface SentPurchase {
  kind: 'booking' | 'food' | 'goods' | 'plan';
  /** The name of the vendor, the provider or the plan. */
  name: string;
  price: string;
  /** Everything that the page has shown, to recognise the same purchase if the customer tries again. */
  terms: string;
  /** When it was sent, in milliseconds since 1970. */
  at: number;
  /**
   * The ids of the customer's earlier purchases of the same kind, to recognise the new one. Missing if they could not be
   * loaded.
   */
  before?: number[];
  /** True if the customer knows that it wasn't made, unless it turns up after all. */
  isMissing?: boolean;
}

/** What a customer has typed in a form. The keys are the fields' paths in the form, such as ".address.city". */
export type TypedForm = Record<string, string | number | boolean>;

/**
 * The customer's own data. It is removed when they sign out, when their account is deleted, and when another customer
 * signs in. It is kept if the server ends their login for another reason.
 */
export interface CustomerData {
  /** The customer to whom this data belongs. */
  lastCustomerId: number;
  currentSelectedAddress: CustomerAddress | UserLocation;
  currentSelectedLocation: UserLocation;
  addressList: CustomerAddress[];
  usersWishList: WishlistEntry[];
  recentSearchLocation: UserLocation[];
  recentSearch: string[];
  foodDeliveryRecentSearch: string[];
  isServiceBookingCartAdded: boolean;
  /** The service that the customer last chose in the search results. */
  primaryServiceInSlotBooking: { Id: number; Name: string; isIncall: boolean; isOutCall: boolean };
  /** For each conversation, the text that the customer hasn't sent yet, or a sent text that perhaps hasn't arrived. */
  unsentMessages: Record<string, UnsentMessage | undefined>;
  /** The ids of the chat messages whose files this device is uploading, or could not finish uploading. */
  runningUploads: string[];
  /** What the customer had typed in a form when their login ended, by the name of the form. */
  typedForms: Record<string, TypedForm | undefined>;
  /** The customer's note for the provider, and the `TempOrderNo` of the service cart to which it belongs. */
  bookingNote: { cart: number | string; text: string };
  sentPurchases: SentPurchase[];
}

/** Data that stays on the device, whoever uses it. */
export interface DeviceData {
  /** The user name of the last sign-in, with which the sign-in form is filled in. */
  userName: string;
  OneSignalPushPlayerId: string;
  /** The chosen country, or the country whose dialling code was used in the last sign-in. */
  CountryCode: CountryConfig | DiallingCountry;
  selectedCountryId: number;
  selectedLanguageId: number;
  /** The currency that was last sent to the server. */
  namedCurrency: { id: number; isTaken: boolean }; // taken: the server has confirmed it and the application uses it
  selectedTopCategory: ShopType;
  selectedTopCategoryName: string;
  doNotShowAgainUpdate: boolean;
  doNotShowUpdateForVersion: string;
  /** True if a vendor's page has already offered the phone application for download. */
  isAppOffered: boolean;
  /** The filter chip above the nearby vendors that was tapped last. */
  isFilterSelected: FilterChip;
}

export interface OperatorData {
  languageLabels: UnencryptedText;
  fetchedLanguageId: UnencryptedText;
  memberMenu: UnencryptedText;
  setApiEnvironment: string;
  LanguageVersion: number | string;
  defaultLatLong: { defaultLatitude: number; defaultLongitude: number };
  /** True if the chosen language is written from right to left. */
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

/** The data that `LocalStore` stores, with the type of each key. Everything except texts is stored as JSON. */
export interface Stored extends LoginData, CustomerData, DeviceData, OperatorData {}

type KeysOf<Kind> = { [Key in keyof Stored]: Stored[Key] extends Kind ? Key : never }[keyof Stored];
export type UnencryptedTextKey = KeysOf<UnencryptedText>;
export type TextKey = Exclude<KeysOf<string>, UnencryptedTextKey>;
export type RecordKey = Exclude<keyof Stored, TextKey | UnencryptedTextKey>;
