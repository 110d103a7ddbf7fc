import { ApplicationRef, Service, inject, runInInjectionContext, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { deviceStore } from '../../platform/device-store.ts';
import { hideSplash, onDevice } from '../../platform/device.ts';
import { configurationDocument } from '../../platform/remote-config.ts';
import type { AppConfig, CountryConfig } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { isMissingCode } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { wait } from '../../utility/pages/load-code.ts';
import { nextPaint } from '../../utility/pages/next-paint.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { DeliveryPlace } from '../place/delivery-place.service.ts';
import { BaseApiProvider } from '../server/base-api-provider.ts';
import { ShellApi } from '../server/shell-api.ts';
import { readDocument, wantsClearedStorage } from './configuration.ts';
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

/** How long the first screen may take to fill before everything else is loaded all the same. */
const firstScreenTimeoutMs = 3000;
/** How long a first start waits for its request for labels before it builds the view. */
const labelRequestTimeoutMs = 50;
/** Pages that stand in front of the application. A visit that begins at one of them goes on to the first screen. */
const entrancePages = ['/connection-lost', '/service-down', '/select-country'];

/**
 * Leads from a started application to its first screen, in this order: network, configuration, country, labels, first
 * screen. A later start shows what the last visit has stored, and fetches what has changed since afterwards.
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

  /** A screen stands in front of the customer; the side menu exists from then on. */
  readonly isLoadingComplete = signal(false);
  readonly environtmentText = signal('');

  private settle!: () => void;
  /** Resolves when the first screen has loaded, and everything beside it may follow. */
  readonly isSettled = new Promise<void>((resolve) => (this.settle = resolve));

  /** Tells that the root view exists, in which pages open. */
  show!: () => void;
  private readonly isShown = new Promise<void>((resolve) => (this.show = resolve));

  /** Asks for the vendors near by, as the home page will. */
  private askForVendors!: () => void;
  /** Counts the attempts to open a first screen: only the last one may. */
  private attempt = 0;
  /** The address that the browser was opened with, until it has been shown. */
  private wantedAddress = '';

  // ---- before there is a view

  /**
   * A first start waits for the server more than for anything else. So it sends its request for labels before it builds
   * the view. Which labels it needs is said by the configuration, which has mostly arrived by then.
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
      await Promise.race([this.labelLoader.isRequested, wait(labelRequestTimeoutMs)]);
    }
  }

  private prepare(address: string): void {
    history.replaceState(null, ''); // an earlier run may have left its state there
    addEventListener('online', () => this.router.navigated || location.reload()); // the first page had not come
    addEventListener('unhandledrejection', ({ reason }) => {
      if (!isMissingCode(reason)) setTimeout(() => this.router.navigated || this.startAfresh(), firstScreenTimeoutMs);
    });
    const path = address.split(/[?;]/)[0];
    if (path !== '/' && !entrancePages.includes(path)) this.wantedAddress = address;
    this.values.PROD_BUILD = deviceStore.read('prodbuild') === 'true';
    this.environtmentText.set(this.values.getApiEnvironment());
    this.values.API_URL = this.values.getApiUrl();
  }

  /** What the last visit has stored may break every start. Without it the next start works as the first one did. */
  private startAfresh(): void {
    const name = this.values.getApiEnvironment();
    if (!hasLastConfiguration(name)) return;
    forgetConfiguration(name);
    this.common.forget('fetchedLanguageId', 'allAvailableLanguages', 'availableCurrency', 'lastHomePage');
    location.replace('/');
  }

  // ---- network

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

  // ---- configuration

  /** Begins with the configuration of the last start, if there was one. What has changed since follows. */
  private async readConfiguration(): Promise<void> {
    const name = this.values.getApiEnvironment();
    const last = lastConfiguration(name);
    if (last) {
      await this.RemoteConfigResponseProcessing(last);
      await nextPaint();
    }
    const document = readDocument(await configurationDocument(name).catch(() => ''));
    if (last && !document) return; // nothing that can be read has come: the last configuration still holds
    if (!document) {
      this.values.CustomerAppAndroidServiceUpDateTime = '';
      return this.showServiceDown();
    }
    if (last && JSON.stringify(last) === JSON.stringify(document)) return;
    if (wantsClearedStorage(document)) forgetConfiguration(name);
    else keepConfiguration(name, document);
    if (!last) return this.RemoteConfigResponseProcessing(document);
    // The start has to begin anew when the customer's country is gone, or when everything is stored under another key.
    const hasCountry = document.CountryEnum!.some(({ Id }) => Id === this.values.selectedCountryId);
    if (!hasCountry || document.CustomerAppId !== last.CustomerAppId) return location.replace('/');
    await this.applyChanges(document);
  }

  /** The page that is open already stays, unless the service has been closed. */
  private async applyChanges(document: Partial<AppConfig>): Promise<void> {
    this.settings.takeFirstSettings(document);
    this.values.availableCountries = document.CountryEnum!;
    if (await this.applySettings(document)) await this.memberMenu.getMemberMenu();
  }

  /** False when the settings close the service on this platform: then the page that says so has opened. */
  private async applySettings(document: Partial<AppConfig>): Promise<boolean> {
    const isOpen = this.settings.takeSettings(document);
    if (wantsClearedStorage(document)) {
      this.wantedAddress = '';
      this.memberMenu.signOut();
      if (this.router.navigated) await this.openRoot('/sign-in'); // before the first page its labels are still missing
    }
    if (!isOpen) await this.showServiceDown();
    return isOpen;
  }

  async showServiceDown(): Promise<void> {
    this.attempt++;
    if (!(await this.network.isOnline())) return this.showNoNetworkScreen();
    forgetConfiguration(this.values.getApiEnvironment());
    this.isLoadingComplete.set(true);
    void hideSplash();
    await this.openRoot('/service-down');
  }

  // ---- country

  /** Goes on in the stored country, in the only one, or in the one that the customer chooses. */
  private async RemoteConfigResponseProcessing(document: Partial<AppConfig>): Promise<void> {
    const { values } = this;
    this.settings.takeFirstSettings(document);
    const countries = document.CountryEnum!;
    values.availableCountries = countries;
    const storedId = this.common.stored('selectedCountryId');
    const country = countries.find(({ Id }) => Id === storedId); // none when the operator has left that country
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

  // ---- labels

  /**
   * Opens the first screen as soon as it has its labels. When an earlier start has stored all that the screen needs, it
   * opens at once, and the newest labels and settings follow.
   */
  async fetchAllLanguageResources(): Promise<void> {
    const isStored = this.labelLoader.areStored && this.common.stored('defaultLatLong') !== undefined;
    const attempt = ++this.attempt;
    const labels = isStored ? this.labels.loadOwnLabels().then(() => true) : this.labelLoader.fetchLabels();
    if (!isStored) this.sendAhead();
    const hasLabels = await labels;
    await this.isShown;
    if (attempt !== this.attempt) return; // the service has been closed in the meantime
    if (!hasLabels) return this.showServiceDown();
    const info = isStored || this.settings.getAppLoadInfo();
    if (!this.labels.language()) await info; // some operators name their languages in these settings only
    await this.setUpAppUpdate();
    await this.isSettled;
    if (isStored) await Promise.all([this.labelLoader.fetchLabels(), this.settings.getAppLoadInfo()]);
  }

  /** Asks for the home page's vendors while the labels are still on their way. */
  private sendAhead(): void {
    const hasPlace = this.place.address() ?? this.place.location();
    if (this.wantedAddress || !this.values.shopType.Id || !hasPlace) return;
    this.baseApi.sendAhead(() => runInInjectionContext(this.application.injector, this.askForVendors));
  }

  // ---- first screen

  private async setUpAppUpdate(): Promise<void> {
    this.settings.offerChoices();
    void this.memberMenu.getMemberMenu();
    this.common.getDirectionToChangeClass();
    this.values.noRecordText = this.common.getLanguageResoureString('app.common.norecord');
    setTimeout(() => {
      this.isLoadingComplete.set(true);
      const isFilled = Promise.race([this.application.whenStable(), wait(firstScreenTimeoutMs)]);
      void isFilled.then(() => setTimeout(() => this.settle(), 300));
    }, 500);
    void hideSplash();
    if (this.wantedAddress) {
      const address = this.wantedAddress;
      this.wantedAddress = '';
      // When the page lacks what it needs, it opens another one by itself. So only an unknown address counts as failed.
      const isOpened = await this.openRoot(address).then(
        () => true,
        () => false,
      );
      if (isOpened) return;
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
}

function isReload(): boolean {
  const [navigation] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return navigation?.type === 'reload';
}
