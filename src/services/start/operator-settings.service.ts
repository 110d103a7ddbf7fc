import { Service, computed, inject, signal } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { AppTheme } from '../../common/enums.ts';
import { installedApp, isOnDevice, styleStatusBar } from '../../platform/device.ts';
import { registerForPush } from '../../platform/push.ts';
import type { AppConfig, ShopType } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { ShellApi } from '../server/shell-api.ts';
import { copyFirstSettings, copySettings } from './configuration.ts';
import { MemberMenu } from './member-menu.service.ts';
import { ThemeService } from './theme.service.ts';

const storedSettingNames = [
  ...(['StoreName', 'CompanyName', 'CompanyAddress', 'CompanyContact', 'CompanyUrl', 'AdminLogoUrl'] as const),
  ...(['ShopTypeList', 'IsMultiLingual', 'IsMultiCurrency'] as const),
];

@Service()
export class OperatorSettings {
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly memberMenu = inject(MemberMenu);
  private readonly platform = inject(Platform);
  private readonly shellApi = inject(ShellApi);
  private readonly theme = inject(ThemeService);
  private readonly values = inject(AppVariables);

  /** Whether the menu's header has buttons to choose the currency and the language. */
  readonly IsMultiCurrency = signal(false);
  readonly IsMultiLingual = signal(false);
  readonly languageName = computed(() => this.labels.language()?.Name ?? '');

  /** Applies those settings that are needed before a country is chosen, such as the menu and the theme. */
  applyFirstSettings(document: Partial<AppConfig>): void {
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

  /**
   * Applies the settings that `applyFirstSettings` leaves out. Returns false if the operator has switched off the
   * application on this platform.
   */
  applyOtherSettings(document: Partial<AppConfig>): boolean {
    const { common, platform, values } = this;
    const [isIos, isAndroid] = [platform.is('ios'), platform.is('android')];
    copySettings(document, values, { isIos, isPhone: isOnDevice() });
    const statusBarColor = values.CustomerAppStatusbarBackgroundColorByHexString;
    if (statusBarColor) void styleStatusBar(statusBarColor);
    common.readLocalPreference();
    this.initializeOneSignal();
    if (isOnDevice()) void installedApp().then(({ version }) => (values.runningAppVersion = version));
    return (!isIos || values.CustomerAppAppleServiceStatus) && (!isAndroid || values.CustomerAppAndroidServiceStatus);
  }

  /** Registers a phone for push notifications. The application starts without waiting for this. */
  private initializeOneSignal(): void {
    const { common, values } = this;
    const applicationId = this.platform.is('ios') ? values.IOSOneSignalAppId : values.OneSignalAppId;
    const keepId = (id: string) => common.keep('OneSignalPushPlayerId', id);
    void registerForPush(applicationId, keepId).then(() => common.saveOneSignalId());
  }

  updateMenuButtons(): void {
    this.IsMultiLingual.set(!!this.common.stored('IsMultiLingual'));
    this.IsMultiCurrency.set(!!this.common.stored('IsMultiCurrency'));
  }

  /**
   * Loads further settings from the operator's server. Until they arrive, those of the last visit are used. If the
   * request fails, it is sent again, each time after a longer pause.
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

    for (const name of storedSettingNames) common.keep(name, info[name]);
    common.keep('shopTypeListLength', info.ShopTypeList.length);
    const chosenShopType = common.stored('selectedTopCategory'); // "top category" means shop type
    const isChosen = ({ Id }: ShopType) => info.ShopTypeList.length === 1 || Id === chosenShopType?.Id;
    const shopType = info.ShopTypeList.find(isChosen);
    if (shopType) common.keepShopType(shopType); // stored again, because its name can now be in another language

    values.AllowCustomersToUploadAvatars = info.AllowCustomersToUploadAvatars;
    if (info.CurrencyList.length) common.keep('availableCurrency', info.CurrencyList);
    common.readLocalPreference();
    common.getDirectionToChangeClass();
    this.updateMenuButtons();
    await this.labels.loadOwnLabels();
  }
}
