import { ApplicationRef, Service, inject, runInInjectionContext, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { deviceStore } from '../../platform/device-store.ts';
import { hideSplash, isOnDevice } from '../../platform/device.ts';
import { configurationDocument } from '../../platform/remote-config.ts';
import type { AppConfig, CountryConfig } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { isCodeNotLoaded } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { wait } from '../../utility/pages/load-code.ts';
import { nextPaint } from '../../utility/pages/next-paint.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { DeliveryPlace } from '../place/delivery-place.service.ts';
import { BaseApiProvider } from '../server/base-api-provider.ts';
import { ShellApi } from '../server/shell-api.ts';
import { parseConfig, shouldClearStorage } from './configuration.ts';
import { LabelLoader } from './label-loader.service.ts';
import {
  forgetConfiguration,
  hasLastConfiguration,
  keepConfiguration,
  lastConfiguration,
} from './last-configuration.ts';
import { MemberMenu } from './member-menu.service.ts';
import { NetworkService } from './network.service.ts';
import { OperatorSettings } from './operator-settings.service.ts';

/** After this time, the start continues even if the first screen isn't ready. */
const firstScreenTimeoutMs = 3000;
/** At a first start, the root view waits until the request for labels is sent, but never longer than this. */
const labelRequestTimeoutMs = 50;
/**
 * Pages that only the application opens: when there is a problem, or to ask for the country. If a visit begins with the
 * URL of such a page, the usual first screen opens instead.
 */
const startUpPages = ['/connection-lost', '/service-down', '/select-country'];

/**
 * Starts the application: checks the network, loads the configuration, finds the country, loads the labels and opens
 * the first screen. A later start shows what the last visit has stored, and then loads what has changed.
 */
@Service()
export class StartUp {
  private readonly application = inject(ApplicationRef);
  private readonly baseApi = inject(BaseApiProvider);
  private readonly common = inject(CommonUtility);
  private readonly labelLoader = inject(LabelLoader);
  private readonly labels = inject(AppLanguageValues);
  private readonly memberMenu = inject(MemberMenu);
  private readonly navigation = inject(NavController);
  private readonly network = inject(NetworkService);
  private readonly place = inject(DeliveryPlace);
  private readonly router = inject(Router);
  private readonly settings = inject(OperatorSettings);
  private readonly shellApi = inject(ShellApi);
  private readonly values = inject(AppVariables);

  /** True once a screen is visible. The side menu exists only from then on. */
  readonly isLoadingComplete = signal(false);
  readonly environtmentText = signal('');

  private markFirstScreenAsLoaded!: () => void;
  /** Resolves when the first screen has loaded, or has taken too long. Everything less urgent waits for this. */
  readonly firstScreenLoaded = new Promise<void>((resolve) => (this.markFirstScreenAsLoaded = resolve));

  /** Call this when the root view exists. Pages can't open earlier. */
  markRootViewAsCreated!: () => void;
  private readonly rootViewCreated = new Promise<void>((resolve) => (this.markRootViewAsCreated = resolve));

  /** Sends the request for nearby vendors that the home page will need. */
  private askForVendors!: () => void;
  /**
   * Counts the attempts to open a first screen. An attempt stops when a newer one has begun, or after
   * `showServiceDown` was called.
   */
  private attemptCount = 0;
  /** The path and query with which the browser opened the application. Empty if the usual first screen has to open. */
  private urlToOpen = '';

  // ---- before the root view exists

  /**
   * Starts the application. The root view is built when the promise resolves. At a first start the request for labels
   * is sent before that, because its reply takes longest. But the view waits only `labelRequestTimeoutMs` for this.
   */
  async begin(askForVendors: () => void): Promise<void> {
    this.askForVendors = askForVendors;
    const { pathname, search } = location;
    if (!isOnDevice() && pathname !== '/' && isReload()) {
      location.replace('/'); // after a reload, the usual first screen opens
      return new Promise(() => undefined);
    }
    this.prepareStart(pathname + search);
    if (isOnDevice() || hasLastConfiguration(this.values.getApiEnvironment())) {
      void this.rootViewCreated.then(() => this.networkSubscriber());
    } else {
      void this.networkSubscriber();
      await Promise.race([this.labelLoader.firstRequestSent, wait(labelRequestTimeoutMs)]);
    }
  }

  private prepareStart(openedUrl: string): void {
    history.replaceState(null, ''); // removes the navigation state of an earlier run
    addEventListener('online', () => this.router.navigated || location.reload()); // starts again if no page has opened
    addEventListener('unhandledrejection', ({ reason }) => {
      if (!isCodeNotLoaded(reason)) setTimeout(() => this.router.navigated || this.startOver(), firstScreenTimeoutMs);
    });
    const path = openedUrl.split(/[?;]/)[0];
    if (path !== '/' && !startUpPages.includes(path)) this.urlToOpen = openedUrl;
    this.values.PROD_BUILD = deviceStore.read('prodbuild') === 'true';
    this.environtmentText.set(this.values.getApiEnvironment());
    this.values.API_URL = this.values.getApiUrl();
  }

  /** Deletes stored data and starts again, because data of the last visit can be the reason why no page opens. */
  private startOver(): void {
    const environment = this.values.getApiEnvironment();
    if (!hasLastConfiguration(environment)) return;
    forgetConfiguration(environment);
    this.common.forget('fetchedLanguageId', 'allAvailableLanguages', 'availableCurrency', 'lastHomePage');
    location.replace('/');
  }

  // ---- network

  /**
   * Loads the configuration if the device is online; otherwise a page says that there is no connection. Called at the
   * start, and again by that page.
   */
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

  // ---- configuration

  /**
   * Starts with the configuration that the last visit has stored, if there is one. Then it loads the current
   * configuration and applies what has changed.
   */
  private async readConfiguration(): Promise<void> {
    const environment = this.values.getApiEnvironment();
    const lastDocument = lastConfiguration(environment);
    if (lastDocument) {
      await this.RemoteConfigResponseProcessing(lastDocument);
      await nextPaint();
    }
    const document = parseConfig(await configurationDocument(environment).catch(() => ''));
    if (lastDocument && !document) return; // without a valid answer, the stored configuration stays in use
    if (!document) {
      this.values.CustomerAppAndroidServiceUpDateTime = '';
      return this.showServiceDown();
    }
    if (lastDocument && JSON.stringify(lastDocument) === JSON.stringify(document)) return;
    if (shouldClearStorage(document)) forgetConfiguration(environment);
    else keepConfiguration(environment, document);
    if (!lastDocument) return this.RemoteConfigResponseProcessing(document);
    // Reloads if the operator has removed the customer's country, or if a new application id changes all storage keys.
    const hasCountry = document.CountryEnum!.some(({ Id }) => Id === this.values.selectedCountryId);
    if (!hasCountry || document.CustomerAppId !== lastDocument.CustomerAppId) return location.replace('/');
    await this.applyChanges(document);
  }

  /**
   * Applies a changed configuration. The customer stays on the same page, unless the operator has switched off the
   * application or signs out all customers.
   */
  private async applyChanges(document: Partial<AppConfig>): Promise<void> {
    this.settings.applyFirstSettings(document);
    this.values.availableCountries = document.CountryEnum!;
    if (await this.applySettings(document)) await this.memberMenu.getMemberMenu();
  }

  /**
   * Applies the settings. If the operator signs out all customers, this customer is signed out too. If the operator has
   * switched off the application on this platform, it opens the page that says so and returns false.
   */
  private async applySettings(document: Partial<AppConfig>): Promise<boolean> {
    const isAppAvailable = this.settings.applyOtherSettings(document);
    if (shouldClearStorage(document)) {
      this.urlToOpen = '';
      this.memberMenu.signOut();
      // When the application starts, the sign-in page opens later, because its labels aren't loaded yet.
      if (this.router.navigated) await this.openAsRootPage('/sign-in');
    }
    if (!isAppAvailable) await this.showServiceDown();
    return isAppAvailable;
  }

  async showServiceDown(): Promise<void> {
    this.attemptCount++;
    if (!(await this.network.isOnline())) return this.showNoNetworkScreen();
    forgetConfiguration(this.values.getApiEnvironment());
    this.isLoadingComplete.set(true);
    void hideSplash();
    await this.openAsRootPage('/service-down');
  }

  // ---- country

  /**
   * Continues with the stored country. If none is stored, the customer chooses one, unless the operator has only one
   * country.
   */
  private async RemoteConfigResponseProcessing(document: Partial<AppConfig>): Promise<void> {
    const { values } = this;
    this.settings.applyFirstSettings(document);
    const countries = document.CountryEnum!;
    values.availableCountries = countries;
    const storedCountryId = this.common.stored('selectedCountryId');
    // Undefined if no country is stored, or if the operator has removed it.
    const country = countries.find(({ Id }) => Id === storedCountryId);
    values.selectedCountryId = country?.Id ?? 0;
    if (country) {
      values.API_URL = values.getApiUrl();
      await this.setConfiguration(document, country);
    } else if (countries.length > 1) {
      if (!(await this.applySettings(document))) return;
      this.isLoadingComplete.set(true);
      void hideSplash();
      await this.openAsRootPage('/select-country', { CountryList: countries });
      this.markFirstScreenAsLoaded();
    } else {
      await this.startInCountry(countries[0], document);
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

  /** Applies the settings, then loads the labels and opens the first screen. */
  private async setConfiguration(document: Partial<AppConfig>, country: CountryConfig): Promise<void> {
    if (!(await this.applySettings(document))) return;
    if (!this.values.selectedLanguageId && country.DefaultLanguageId) {
      this.values.selectedLanguageId = country.DefaultLanguageId;
      this.common.keep('selectedLanguageId', country.DefaultLanguageId);
    }
    void this.fetchAllLanguageResources();
  }

  // ---- labels

  /**
   * Opens the first screen as soon as its labels are loaded. If an earlier start has stored everything that the screen
   * needs, it opens at once, and the newest labels and settings load afterwards.
   */
  async fetchAllLanguageResources(): Promise<void> {
    const hasStoredData = this.labelLoader.hasStoredLabels && this.common.stored('defaultLatLong') !== undefined;
    const attempt = ++this.attemptCount;
    const labelsLoaded = hasStoredData ? this.labels.loadOwnLabels().then(() => true) : this.labelLoader.fetchLabels();
    if (!hasStoredData) this.requestVendorsEarly();
    const hasLabels = await labelsLoaded;
    await this.rootViewCreated;
    if (attempt !== this.attemptCount) return; // a newer attempt or `showServiceDown` has replaced this one
    if (!hasLabels) return this.showServiceDown();
    const settingsLoaded = hasStoredData || this.settings.getAppLoadInfo();
    if (!this.labels.language()) await settingsLoaded; // some operators list their languages only in these settings
    await this.setUpAppUpdate();
    await this.firstScreenLoaded;
    if (hasStoredData) await Promise.all([this.labelLoader.fetchLabels(), this.settings.getAppLoadInfo()]);
  }

  private requestVendorsEarly(): void {
    const deliveryPlace = this.place.current();
    if (this.urlToOpen || !this.values.shopType.Id || !deliveryPlace) return;
    this.baseApi.sendAhead(() => runInInjectionContext(this.application.injector, this.askForVendors));
  }

  // ---- first screen

  /** Opens the first screen: the page of `urlToOpen`, or the usual one. */
  private async setUpAppUpdate(): Promise<void> {
    this.settings.updateMenuButtons();
    void this.memberMenu.getMemberMenu();
    this.common.getDirectionToChangeClass();
    this.values.noRecordText = this.common.getLanguageResoureString('app.common.norecord');
    setTimeout(() => {
      this.isLoadingComplete.set(true);
      const firstScreenReady = Promise.race([this.application.whenStable(), wait(firstScreenTimeoutMs)]);
      void firstScreenReady.then(() => setTimeout(() => this.markFirstScreenAsLoaded(), 300));
    }, 500);
    void hideSplash();
    if (this.urlToOpen) {
      const url = this.urlToOpen;
      this.urlToOpen = '';
      // A page whose data is missing opens another page itself. So this fails only for an unknown URL.
      const isOpened = await this.openAsRootPage(url).then(
        () => true,
        () => false,
      );
      if (isOpened) return;
    }
    await this.openFirstScreen();
  }

  async openFirstScreen(): Promise<void> {
    if (!this.values.isLogin && !this.place.lastPlace()) await this.openAsRootPage('/sign-in');
    else this.common.redirectToInitialScreen();
  }

  /**
   * Opens a page without a way back. In the browser's history, the first page replaces the URL with which the
   * application was opened.
   */
  private async openAsRootPage(path: string, state?: object): Promise<boolean> {
    await this.rootViewCreated;
    return this.navigation.navigateRoot(path, { state, replaceUrl: !this.router.navigated });
  }
}

function isReload(): boolean {
  const [navigation] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return navigation?.type === 'reload';
}
