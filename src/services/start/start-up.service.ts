import {
  ApplicationRef,
  Service,
  computed,
  effect,
  inject,
  runInInjectionContext,
  signal,
  untracked,
} from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { AppTheme } from '../../common/enums.ts';
import { deviceStore } from '../../platform/device-store.ts';
import { hideSplash, installedApp, onDevice, styleStatusBar } from '../../platform/device.ts';
import { registerForPush } from '../../platform/push.ts';
import { configurationDocument } from '../../platform/remote-config.ts';
import type { AppConfig, CountryConfig, ShopType } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { isMissingPart } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { wait } from '../../utility/pages/load-code.ts';
import { nextPaint } from '../../utility/pages/next-paint.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { DeliveryPlace } from '../place/delivery-place.service.ts';
import { BaseApiProvider } from '../server/base-api-provider.ts';
import { ShellApi } from '../server/shell-api.ts';
import { copyFirstSettings, copySettings, readDocument, wantsClearedStorage } from './configuration.ts';
import {
  forgetConfiguration,
  hasLastConfiguration,
  keepConfiguration,
  lastConfiguration,
} from './last-configuration.ts';
import { MemberMenu } from './member-menu.service.ts';
import { NetworkService } from './network.service.ts';
import { ThemeService } from './theme.service.ts';

/** How long the first screen may take to fill before the rest is loaded all the same. */
const mostPatience = 3000;
const aMoment = 50;
const gates = ['/connection-lost', '/service-down', '/select-country'];
/** What is stored of the operator's settings as it comes. */
const kept = [
  ...(['StoreName', 'CompanyName', 'CompanyAddress', 'CompanyContact', 'CompanyUrl', 'AdminLogoUrl'] as const),
  ...(['ShopTypeList', 'IsMultiLingual', 'IsMultiCurrency'] as const),
];
/** What is said in front of the application, and the label that says it in the customer's language. */
const gateTexts = [
  ['NoInternet', 'Connection.NoInternet'],
  ['NoInternetMsg', 'Connection.NoInternet.Message'],
  ['Retry', 'Connection.Retry'],
  ['NoAccess', 'NoAccess'],
  ['CloseApp', 'CloseApp'],
] as const;

/** The road from a started application to its first screen. */
@Service()
export class StartUp {
  private readonly application = inject(ApplicationRef);
  private readonly baseApi = inject(BaseApiProvider);
  private readonly shellApi = inject(ShellApi);
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly memberMenu = inject(MemberMenu);
  private readonly navigation = inject(NavController);
  private readonly network = inject(NetworkService);
  private readonly place = inject(DeliveryPlace);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  private readonly theme = inject(ThemeService);
  private readonly values = inject(AppVariables);

  /** A screen stands in front of the customer; the side menu exists from then on. */
  readonly isLoadingComplete = signal(false);
  readonly environtmentText = signal('');
  readonly languageName = computed(() => this.labels.language()?.Name ?? '');
  readonly IsMultiCurrency = signal(false);
  readonly IsMultiLingual = signal(false);

  private settle!: () => void;
  /** Everything beside the first screen may be loaded. */
  readonly isSettled = new Promise<void>((settle) => (this.settle = settle));

  /** The root view exists, in which pages open. */
  show!: () => void;
  private readonly isShown = new Promise<void>((show) => (this.show = show));

  /** The texts have been asked for. */
  private ask!: () => void;
  private readonly hasAsked = new Promise<void>((ask) => (this.ask = ask));
  private labelling?: Promise<boolean>;
  private askForVendors!: () => void;
  /** Only the last attempt to start may open a page. */
  private attempt = 0;
  /** The address that the browser was opened with, until it has been shown. */
  private wantedAddress = '';

  constructor() {
    effect(() => {
      for (const [text, key] of gateTexts)
        this.values[text] = this.labels.find(key) || untracked(() => this.values[text]);
    });
  }

  /**
   * Runs before there is a view. A first start waits for the server more than for anything else, so it asks for its texts
   * before it builds anything: the configuration, which says which ones, is mostly there by then. `askForVendors` asks as
   * the home page will.
   */
  async begin(askForVendors: () => void): Promise<void> {
    this.askForVendors = askForVendors;
    const { pathname, search } = location;
    if (!onDevice() && pathname !== '/' && isReload()) {
      location.replace('/');
      return new Promise(() => undefined);
    }
    this.prepare(pathname + search);
    if (onDevice() || hasLastConfiguration(this.values.getApiEnvironment())) {
      void this.isShown.then(() => this.networkSubscriber());
    } else {
      void this.networkSubscriber();
      await Promise.race([this.hasAsked, wait(aMoment)]);
    }
  }

  private prepare(address: string): void {
    history.replaceState(null, ''); // what an earlier run has left here
    addEventListener('online', () => this.router.navigated || location.reload()); // the first page had not come
    addEventListener('unhandledrejection', ({ reason }) => {
      if (!isMissingPart(reason)) setTimeout(() => this.router.navigated || this.startAfresh(), mostPatience);
    });
    const path = address.split(/[?;]/)[0];
    if (path !== '/' && !gates.includes(path)) this.wantedAddress = address;
    this.values.PROD_BUILD = deviceStore.read('prodbuild') === 'true';
    this.environtmentText.set(this.values.getApiEnvironment());
    this.values.API_URL = this.values.getApiUrl();
  }

  /** What the last visit has left may break a start for good. Without it the next one begins as the first one did. */
  private startAfresh(): void {
    const name = this.values.getApiEnvironment();
    if (!hasLastConfiguration(name)) return;
    forgetConfiguration(name);
    this.common.forget('fetchedLanguageId', 'allAvailableLanguages', 'availableCurrency', 'lastHomePage');
    location.replace('/');
  }

  /** Goes on when the device is online. Runs once at the start, and again when the customer retries. */
  async networkSubscriber(): Promise<void> {
    if (await this.network.isOnline()) {
      void this.readConfiguration();
    } else {
      setTimeout(() => this.showNoNetworkScreen(), 1000);
    }
  }

  private showNoNetworkScreen(): void {
    this.isLoadingComplete.set(true);
    void hideSplash();
    void this.navigation.navigateForward('/connection-lost');
  }

  /** Begins with the configuration of the last start, if there was one. What has changed since follows. */
  private async readConfiguration(): Promise<void> {
    const name = this.values.getApiEnvironment();
    const last = lastConfiguration(name);
    if (last) {
      await this.RemoteConfigResponseProcessing(last);
      await nextPaint();
    }
    const document = readDocument(await configurationDocument(name).catch(() => ''));
    if (last && !document) return; // no news, or somebody else's page: what was valid last still holds
    if (!document) {
      this.values.CustomerAppAndroidServiceUpDateTime = '';
      return this.showServiceDown();
    }
    if (last && JSON.stringify(last) === JSON.stringify(document)) return;
    if (wantsClearedStorage(document)) forgetConfiguration(name);
    else keepConfiguration(name, document);
    if (!last) return this.RemoteConfigResponseProcessing(document);
    // Without the customer's country, or the place of all that is stored, the next start begins anew.
    const hasCountry = document.CountryEnum!.some(({ Id }) => Id === this.values.selectedCountryId);
    if (!hasCountry || document.CustomerAppId !== last.CustomerAppId) return location.replace('/');
    await this.takeNews(document);
  }

  /** A page stands already. It stays, unless the service has been closed. */
  private async takeNews(document: Partial<AppConfig>): Promise<void> {
    this.takeFirstSettings(document);
    this.values.availableCountries = document.CountryEnum!;
    if (await this.applySettings(document)) await this.memberMenu.getMemberMenu();
  }

  private takeFirstSettings(document: Partial<AppConfig>): void {
    const { values } = this;
    if (document.CustomerAppId) values.appIdToUse = document.CustomerAppId;
    copyFirstSettings(document, values);
    void this.memberMenu.keep(values.appMenu);
    this.applyTheme();
  }

  private async RemoteConfigResponseProcessing(document: Partial<AppConfig>): Promise<void> {
    const { values } = this;
    this.takeFirstSettings(document);
    const countries = document.CountryEnum!;
    values.availableCountries = countries;
    const storedId = this.common.stored('selectedCountryId');
    const country = countries.find(({ Id }) => Id === storedId); // none when the operator has given it up
    values.selectedCountryId = country?.Id ?? 0;
    if (country) {
      values.API_URL = values.getApiUrl();
      await this.setConfiguration(document, country);
    } else if (countries.length > 1) {
      if (!(await this.applySettings(document))) return;
      this.isLoadingComplete.set(true);
      void hideSplash();
      await this.openRoot('/select-country', { CountryList: countries });
      this.settle();
    } else {
      await this.startInCountry(countries[0], document);
    }
  }

  private applyTheme(): void {
    const { theme } = this;
    switch (this.values.themeNumber) {
      case AppTheme.GreenTheme:
        return theme.setThemeGreen();
      case AppTheme.RedTheme:
        return theme.setThemeRed();
      case AppTheme.YellowTheme:
        return theme.setThemeYellow();
      case AppTheme.PwaTheme:
        return theme.setPwaYellow();
    }
  }

  private async startInCountry(country: CountryConfig, document: Partial<AppConfig>): Promise<void> {
    this.values.selectedCountry = country;
    this.common.keep('selectedCountryId', country.Id);
    this.common.keep('CountryCode', country);
    this.chooseCountry(country);
    await this.setConfiguration(document, country);
    if (country.DefaultLanguageId) {
      this.shellApi.setLanguage(country.DefaultLanguageId).subscribe({ error: () => undefined });
    }
  }

  /** Takes over a country's language, currency and server. */
  chooseCountry(country: CountryConfig): void {
    const { common, values } = this;
    values.selectedCountryId = country.Id;
    values.selectedLanguageId = country.DefaultLanguageId;
    values.selectedCurrencyId = country.DefaultCurrencyId;
    common.keep('selectedCurrencyId', country.DefaultCurrencyId);
    common.keep('selectedLanguageId', country.DefaultLanguageId);
    values.API_URL = values.getApiUrl();
    common.keep('setApiEnvironment', values.getApiEnvironment());
  }

  private async setConfiguration(document: Partial<AppConfig>, country: CountryConfig): Promise<void> {
    if (!(await this.applySettings(document))) return;
    if (!this.values.selectedLanguageId && country.DefaultLanguageId) {
      this.values.selectedLanguageId = country.DefaultLanguageId;
      this.common.keep('selectedLanguageId', country.DefaultLanguageId);
    }
    void this.fetchAllLanguageResources();
  }

  /** Copies the settings; false when they close the service on this platform. */
  private async applySettings(document: Partial<AppConfig>): Promise<boolean> {
    const { common, platform, values } = this;
    const [ios, android] = [platform.is('ios'), platform.is('android')];
    copySettings(document, values, { ios, device: onDevice() });
    const barColor = values.CustomerAppStatusbarBackgroundColorByHexString;
    if (barColor) void styleStatusBar(barColor);

    common.readLocalPreference();
    if (wantsClearedStorage(document)) {
      this.wantedAddress = '';
      this.memberMenu.endLogin();
      if (this.router.navigated) await this.openRoot('/sign-in'); // otherwise its texts are still to come
    }
    this.initializeOneSignal();

    const isOpen =
      (!ios || values.CustomerAppAppleServiceStatus) && (!android || values.CustomerAppAndroidServiceStatus);
    if (!isOpen) await this.showServiceDown();
    if (onDevice()) void installedApp().then(({ version }) => (values.runningAppVersion = version));
    return isOpen;
  }

  /** Nothing waits for the push service. */
  private initializeOneSignal(): void {
    const { common, values } = this;
    const application = this.platform.is('ios') ? values.IOSOneSignalAppId : values.OneSignalAppId;
    const keep = (id: string) => common.keep('OneSignalPushPlayerId', id);
    void registerForPush(application, keep).then(() => common.saveOneSignalId());
  }

  async showServiceDown(): Promise<void> {
    this.attempt++;
    if (!(await this.network.isOnline())) return this.showNoNetworkScreen();
    forgetConfiguration(this.values.getApiEnvironment());
    this.isLoadingComplete.set(true);
    void hideSplash();
    await this.openRoot('/service-down');
  }

  /** Shows the first screen: at once when an earlier start has left all that it needs, and its news follow. */
  async fetchAllLanguageResources(): Promise<void> {
    const isStored =
      this.labels.labelNames.length > 0 &&
      this.common.plain('fetchedLanguageId') === String(this.values.selectedLanguageId) &&
      this.common.stored('defaultLatLong') !== undefined;
    const attempt = ++this.attempt;
    const labels = isStored ? this.labels.complete().then(() => true) : this.fetchLabels();
    if (!isStored) this.askAhead();
    const hasLabels = await labels;
    await this.isShown;
    if (attempt !== this.attempt) return; // the service has been closed in the meantime
    if (!hasLabels) return this.showServiceDown();
    const info = isStored || this.getAppLoadInfo();
    if (!this.labels.language()) await info; // the configuration may leave it to these settings to name the languages
    await this.setUpAppUpdate();
    await this.isSettled;
    if (isStored) await Promise.all([this.fetchLabels(), this.getAppLoadInfo()]);
  }

  /** The home page's vendors come while its texts do. */
  private askAhead(): void {
    const hasPlace = this.place.address() ?? this.place.location();
    if (this.wantedAddress || !this.values.shopType.Id || !hasPlace) return;
    this.baseApi.askAhead(() => runInInjectionContext(this.application.injector, this.askForVendors));
  }

  /** Fetches, holds and stores the labels of the chosen language; false when none came. */
  fetchLabels(): Promise<boolean> {
    const mine: Promise<boolean> = this.loadLabels(() => this.labelling === mine);
    this.labelling = mine;
    this.ask();
    return mine;
  }

  /** A request that is no longer the newest ends as the newest does: somebody waits for both. */
  private async loadLabels(isNewest: () => boolean): Promise<boolean> {
    const language = String(this.values.selectedLanguageId);
    void this.labels.complete();
    const labels = await this.common.ask(this.shellApi.fetchLocaleResources(), 'r').catch(() => undefined);
    if (!isNewest()) return this.labelling!;
    if (!labels?.length) return false;
    this.common.keepLabels(labels);
    this.common.keepPlain('fetchedLanguageId', language);
    await this.labels.complete(); // only now it may be known for sure which language they are in
    return true;
  }

  /** The choices in the menu's header, as they were last until the operator's settings are there. */
  private offerChoices(): void {
    this.IsMultiLingual.set(!!this.common.stored('IsMultiLingual'));
    this.IsMultiCurrency.set(!!this.common.stored('IsMultiCurrency'));
  }

  private async setUpAppUpdate(): Promise<void> {
    this.offerChoices();
    void this.memberMenu.getMemberMenu();
    this.common.getDirectionToChangeClass();
    this.values.noRecordText = this.common.getLanguageResoureString('app.common.norecord');
    setTimeout(() => {
      this.isLoadingComplete.set(true);
      const patience = new Promise((done) => setTimeout(done, mostPatience));
      void Promise.race([this.application.whenStable(), patience]).then(() => setTimeout(() => this.settle(), 300));
    }, 500);
    void hideSplash();
    if (this.wantedAddress) {
      const address = this.wantedAddress;
      this.wantedAddress = '';
      // A page that lacks what it needs may have given way to another one: that is an answer, too.
      const isServed = await this.openRoot(address).then(
        () => true,
        () => false,
      );
      if (isServed) return;
    }
    await this.openFirstScreen();
  }

  async openFirstScreen(): Promise<void> {
    if (!this.values.isLogin && !this.place.location()) await this.openRoot('/sign-in');
    else this.common.redirectToInitialScreen();
  }

  /** The first page of a run takes the place of the empty root address in the browser's history. */
  private async openRoot(path: string, state?: object): Promise<boolean> {
    await this.isShown;
    return this.navigation.navigateRoot(path, { state, replaceUrl: !this.router.navigated });
  }

  /** The operator's settings beside the configuration. What an earlier run stored holds until they arrive. */
  async getAppLoadInfo(pause = 5000): Promise<void> {
    const info = await this.common.ask(this.shellApi.appLoadInfo(), 'a').catch(() => undefined);
    if (!info) return void setTimeout(() => this.getAppLoadInfo(pause * 2), pause);
    const { common, values } = this;

    const { DefaultLatitude: defaultLatitude, DefaultLongitude: defaultLongitude } = info;
    Object.assign(values, { defaultLatitude, defaultLongitude });
    values.allowCustomerToPauseIndividualSubscription = info.AllowCustomerToPauseIndividualSubscription;
    common.keep('defaultLatLong', { defaultLatitude, defaultLongitude });

    values.availableLanguages = info.LanguageList;
    common.keep('selectedDirection', !!this.labels.language()?.Rtl);
    common.keep('allAvailableLanguages', info.LanguageList);

    for (const name of kept) common.keep(name, info[name]);
    common.keep('shopTypeListLength', info.ShopTypeList.length);
    const chosen = common.stored('selectedTopCategory');
    const isChosen = ({ Id }: ShopType) => info.ShopTypeList.length === 1 || Id === chosen?.Id;
    const shopType = info.ShopTypeList.find(isChosen); // its name may have come in another language before
    if (shopType) common.keepShopType(shopType);

    values.AllowCustomersToUploadAvatars = info.AllowCustomersToUploadAvatars;
    if (info.CurrencyList.length) common.keep('availableCurrency', info.CurrencyList);
    common.readLocalPreference();
    common.getDirectionToChangeClass();
    this.offerChoices();
    await this.labels.complete();
  }
}

function isReload(): boolean {
  const [navigation] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return navigation?.type === 'reload';
}
