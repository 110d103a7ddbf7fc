import { Service, computed, inject, signal } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { AppTheme } from '../../common/enums.ts';
import { installedApp, onDevice, styleStatusBar } from '../../platform/device.ts';
import { registerForPush } from '../../platform/push.ts';
import type { AppConfig, ShopType } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { ShellApi } from '../server/shell-api.ts';
import { copyFirstSettings, copySettings } from './configuration.ts';
import { MemberMenu } from './member-menu.service.ts';
import { ThemeService } from './theme.service.ts';

/** Settings of the operator's server that are stored as they come. */
const storedAsTheyCome = [
  ...(['StoreName', 'CompanyName', 'CompanyAddress', 'CompanyContact', 'CompanyUrl', 'AdminLogoUrl'] as const),
  ...(['ShopTypeList', 'IsMultiLingual', 'IsMultiCurrency'] as const),
];

/** What the operator has set: in the configuration document, and on their server. */
@Service()
export class OperatorSettings {
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly memberMenu = inject(MemberMenu);
  private readonly platform = inject(Platform);
  private readonly shellApi = inject(ShellApi);
  private readonly theme = inject(ThemeService);
  private readonly values = inject(AppVariables);

  /** The menu's header offers a choice of currency, or of language. */
  readonly IsMultiCurrency = signal(false);
  readonly IsMultiLingual = signal(false);
  readonly languageName = computed(() => this.labels.language()?.Name ?? '');

  // ---- from the configuration document

  /** What the choice of a country needs already. */
  takeFirstSettings(document: Partial<AppConfig>): void {
    const { values } = this;
    if (document.CustomerAppId) values.appIdToUse = document.CustomerAppId;
    copyFirstSettings(document, values);
    void this.memberMenu.keep(values.appMenu);
    this.applyTheme();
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

  /** Everything else. False when the operator has closed the service on this platform. */
  takeSettings(document: Partial<AppConfig>): boolean {
    const { common, platform, values } = this;
    const [ios, android] = [platform.is('ios'), platform.is('android')];
    copySettings(document, values, { ios, device: onDevice() });
    const barColor = values.CustomerAppStatusbarBackgroundColorByHexString;
    if (barColor) void styleStatusBar(barColor);
    common.readLocalPreference();
    this.initializeOneSignal();
    if (onDevice()) void installedApp().then(({ version }) => (values.runningAppVersion = version));
    return (!ios || values.CustomerAppAppleServiceStatus) && (!android || values.CustomerAppAndroidServiceStatus);
  }

  /** Nothing waits for the push service. */
  private initializeOneSignal(): void {
    const { common, values } = this;
    const application = this.platform.is('ios') ? values.IOSOneSignalAppId : values.OneSignalAppId;
    const keep = (id: string) => common.keep('OneSignalPushPlayerId', id);
    void registerForPush(application, keep).then(() => common.saveOneSignalId());
  }

  // ---- from the operator's server

  /** Shows in the menu's header the choices that were stored last. */
  offerChoices(): void {
    this.IsMultiLingual.set(!!this.common.stored('IsMultiLingual'));
    this.IsMultiCurrency.set(!!this.common.stored('IsMultiCurrency'));
  }

  /**
   * Until these settings arrive, those that an earlier visit has stored are used. Without an answer it asks again
   * later.
   */
  async getAppLoadInfo(pauseMs = 5000): Promise<void> {
    const info = await this.common.ask(this.shellApi.appLoadInfo(), 'a').catch(() => undefined);
    if (!info) return void setTimeout(() => this.getAppLoadInfo(pauseMs * 2), pauseMs);
    const { common, values } = this;

    const { DefaultLatitude: defaultLatitude, DefaultLongitude: defaultLongitude } = info;
    Object.assign(values, { defaultLatitude, defaultLongitude });
    values.allowCustomerToPauseIndividualSubscription = info.AllowCustomerToPauseIndividualSubscription;
    common.keep('defaultLatLong', { defaultLatitude, defaultLongitude });

    values.availableLanguages = info.LanguageList;
    common.keep('selectedDirection', !!this.labels.language()?.Rtl);
    common.keep('allAvailableLanguages', info.LanguageList);

    for (const name of storedAsTheyCome) common.keep(name, info[name]);
    common.keep('shopTypeListLength', info.ShopTypeList.length);
    const chosen = common.stored('selectedTopCategory');
    const isChosen = ({ Id }: ShopType) => info.ShopTypeList.length === 1 || Id === chosen?.Id;
    const shopType = info.ShopTypeList.find(isChosen);
    if (shopType) common.keepShopType(shopType); // once more, as its name may have been in another language

    values.AllowCustomersToUploadAvatars = info.AllowCustomersToUploadAvatars;
    if (info.CurrencyList.length) common.keep('availableCurrency', info.CurrencyList);
    common.readLocalPreference();
    common.getDirectionToChangeClass();
    this.offerChoices();
    await this.labels.loadOwnLabels();
  }
}
