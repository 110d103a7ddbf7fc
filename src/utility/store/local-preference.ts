import { inject } from '@angular/core';
import type { LocaleResource, ShopType } from '../../records/shell.ts';
import type { AppVariables } from '../app-variables.ts';
import { AppLanguageValues } from '../texts/app-language-values.ts';
import { LocalStore, parseJson } from './local-store.ts';
import type { CustomerData, LoginData } from './stored.ts';

// The stored data that `forgetLogin` and `forgetCustomer` remove. The compiler reports a missing key.
const loginKeys: Record<keyof LoginData, 0> = {
  customerEmail: 0,
  customerId: 0,
  isLogin: 0,
  lastHomePage: 0,
  loginToken: 0,
  memFullName: 0,
  memId: 0,
  memNotificationStatus: 0,
  memPictureId: 0,
  memProfuilePictureUrl: 0,
  mobileNumber: 0,
  previousPagePath: 0,
  previousPagePathProductId: 0,
  selectedCurrencyId: 0,
  userReferralCode: 0,
};
const customerKeys: Record<keyof CustomerData, 0> = {
  addressList: 0,
  bookingNote: 0,
  currentSelectedAddress: 0,
  currentSelectedLocation: 0,
  foodDeliveryRecentSearch: 0,
  isServiceBookingCartAdded: 0,
  lastCustomerId: 0,
  primaryServiceInSlotBooking: 0,
  recentSearch: 0,
  recentSearchLocation: 0,
  runningUploads: 0,
  sentPurchases: 0,
  typedForms: 0,
  unsentMessages: 0,
  usersWishList: 0,
};
const keysOf = Object.keys as <Key extends string>(record: Record<Key, 0>) => Key[];

/**
 * Connects the stored data with `AppVariables`: `readLocalPreference` copies it there, `forgetLogin` and
 * `forgetCustomer` remove parts of it.
 */
export abstract class LocalPreference extends LocalStore {
  protected readonly labels = inject(AppLanguageValues);
  private lastLabelsJson: string | null = null;

  readLocalPreference(): void {
    const { values } = this;
    this.readLabels();
    const isLogin = this.stored('isLogin');
    const storedValues: Partial<AppVariables> = {
      ...this.stored('defaultLatLong'),
      availableLanguages: this.stored('allAvailableLanguages'),
      customerId: this.stored('customerId'),
      doNotShowUpdateAgain: this.stored('doNotShowAgainUpdate'),
      doNotShowUpdateForVersion: this.storedText('doNotShowUpdateForVersion'),
      fullName: this.storedText('memFullName'),
      isLogin,
      isLoggedIn: isLogin,
      isServiceBookingCartAdded: this.stored('isServiceBookingCartAdded'),
      loginToken: this.storedText('loginToken'),
      profilePictureUrl: this.storedText('memProfuilePictureUrl'),
      shopType: this.stored('selectedTopCategory'),
      username: this.storedText('userName'),
      userReferralCode: this.storedText('userReferralCode'),
    };
    // A field whose value isn't stored stays as it is.
    Object.assign(values, Object.fromEntries(Object.entries(storedValues).filter(([, value]) => value !== undefined)));

    values.selectedLanguageId = this.stored('selectedLanguageId') ?? 0;
    values.usersWishList = this.stored('usersWishList');
    this.readCurrency();
  }

  keepShopType(shopType: ShopType): void {
    this.values.shopType = shopType;
    this.keep('selectedTopCategory', shopType);
    this.keep('selectedTopCategoryName', shopType.Name);
  }

  private readCurrency(): void {
    const { values } = this;
    const countryCurrencyId = values.availableCountries.find(
      ({ Id }) => Id === values.selectedCountryId,
    )?.DefaultCurrencyId;
    const id = this.stored('selectedCurrencyId') ?? this.stored('namedCurrency')?.id ?? countryCurrencyId;
    values.selectedCurrencyId = id;
    if (id !== undefined && values.selectedLanguageId) values.availableCurrency = this.stored('availableCurrency');
    const findCurrency = (currencyId = id) => values.availableCurrency?.find(({ Id }) => Id === currencyId);
    if (!values.availableCurrency?.length) return;
    values.selectedCurrency = findCurrency();
    // Guests see prices in the country's currency. The currency that they choose applies after they sign in.
    values.currencySymbol = findCurrency(values.isLogin ? id : countryCurrencyId)?.Symbol ?? values.currencySymbol;
  }

  keepLabels(labels: LocaleResource[]): void {
    const text = JSON.stringify(labels);
    this.keepUnencrypted('languageLabels', text);
    if (text !== this.lastLabelsJson) this.labels.labelNames = labels; // this makes the page render all its texts again
    this.lastLabelsJson = text;
  }

  private readLabels(): void {
    const stored = this.storedUnencrypted('languageLabels');
    if (stored && stored === this.lastLabelsJson) return;
    this.lastLabelsJson = stored;
    const labels = parseJson<unknown>(stored);
    this.labels.labelNames = Array.isArray(labels) ? labels.filter(Boolean) : [];
    if (!Array.isArray(labels)) this.keepUnencrypted('languageLabels', '[]');
  }

  /** Removes the login and all data of the customer from this device, except the user name for the sign-in form. */
  clearLoginData(): void {
    this.forgetLogin();
    this.forgetCustomer();
    this.readLocalPreference();
  }

  /**
   * Removes only the login. The customer's other data, such as addresses and recent searches, stays in case the same
   * customer signs in again.
   */
  forgetLogin(): void {
    this.forget(...keysOf(loginKeys));
    this.keep('isLogin', false);
    const { values } = this;
    values.isLogin = values.isLoggedIn = values.isEwalletPasswordVerified = false;
    values.customerId = values.wishlistCount = values.serviceCartCount = values.notifyCount = 0;
    values.loginToken = '';
  }

  /** Removes the data of the last customer, so that the next one never sees it. */
  forgetCustomer(): void {
    this.forget(...keysOf(customerKeys));
    this.values.isServiceBookingCartAdded = false;
  }
}
