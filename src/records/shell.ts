/**
 * Describes the data that the application's frame works with: languages, currencies, countries,
 * menus, operator settings, shop types and notifications. It consists of types, so it is erased
 * when compiled and doesn't check a server's reply at run time. `AppConfig` and `AppLoadInfo` are
 * the two large records, and both build on the small ones, such as `Language`. The menu types form
 * a chain in which `MenuEntry` holds `SubMenuEntry` records, which in turn hold plain
 * `AppMenuItem` records.
 */
export interface LocaleResource {
  key: string;
  value: string;
}

export interface Language {
  Id: number;
  Name: string;
  Rtl: boolean;
}

export interface Currency {
  Id: number;
  Name: string;
  Symbol: string;
}

/**
 * The type doesn't ensure that the two default ids match an existing `Language` or `Currency`, so
 * a lookup by them can find nothing.
 */
export interface CountryConfig {
  Id: number;
  Name: string;
  IsDefault: boolean;
  BackgroundColor: string;
  DefaultLanguageId: number;
  DefaultCurrencyId: number;
}

export interface AppMenuItem {
  key: string;
  name: string;
  description: string;
  url: string;
  isTab: boolean;
  isEnabled: boolean;
  alwaysShow: boolean;
  requireSignIn: boolean;
  iconName: string;
  subCategory?: AppMenuItem[];
  showMenu?: boolean;
}

/**
 * The added fields are optional, so a plain `AppMenuItem` fits here without conversion. The
 * inherited `subCategory` still holds `AppMenuItem` records.
 */
export interface SubMenuEntry extends AppMenuItem {
  SubName?: string;
  SubDescription?: string;
}

/**
 * `subCategory` is taken out of the base type and declared again, so that its entries can carry
 * `SubName` and `SubDescription`.
 */
export interface MenuEntry extends Omit<AppMenuItem, 'subCategory'> {
  MenuName?: string;
  MenuDescription?: string;
  subCategory?: SubMenuEntry[];
}

/** A boolean, which some servers send as a text. */
type FlagOrText = 'true' | 'false' | boolean;
/**
 * Convert a value to a number before calculating or comparing strictly: `'5' + 1` gives "51", and
 * `'5' === 5` is false.
 */
type NumberOrText = number | string;

/**
 * The operator's settings, which the application loads when it starts. All keys except `CountryEnum` can be missing, so
 * the application reads them as `Partial<AppConfig>`.
 */
export interface AppConfig {
  AppMenu: AppMenuItem[];
  SupportWhatsAppNumber: string;
  MinimumYearsForDOB: number;
  ThemeId: NumberOrText;
  CountryEnum: CountryConfig[];

  CustomerAppAppleStoreVersion: string;
  IOSAppId: string;
  /**
   * The text "false" is truthy, so a bare `if` would take it for true. Compare with both `true`
   * and "true".
   */
  CustomerAppAppleIsUpdateMandatory: FlagOrText;
  CustomerAppAppleServiceStatus: FlagOrText;
  CustomerAppAppleServiceDownMessage: string;
  CustomerAppAndroidServiceUpDateTime: string;
  CustomerAppAndroidStoreVersionForTestingPurpose: string;
  CustomerAppAndroidStoreVersion: string;
  CustomerAppAndroidIsUpdateMandatory: FlagOrText;
  CustomerAppAndroidServiceStatus: FlagOrText;
  CustomerAppAndroidServiceDownMessage: string;

  OtpTimeoutInSeconds: number;
  GoogleMapApiKey: string;
  AppSetupNote: string;
  AppUpdateNote: string;
  LanguageEnum: Language[];
  TemplateId: NumberOrText;
  CustomerAppIOSStoreUrl: string;
  CustomerAppAndroidStoreUrl: string;
  LanguageVersion: NumberOrText;
  UpdateLanguageStringFromAPI: boolean;
  orderDetailsTrackingInterval: number;
  shareAppMessage: string;
  /**
   * Being `unknown`, it has to be narrowed before a property can be read.
   */
  DefaultMap: unknown;
  IsGoogleMapEnabled: boolean;
  maxSizeInBytes: NumberOrText;
  PlaceOrderFromWebEnabled: boolean;
  maxSizeAddMoneyBankReceipt: NumberOrText;
  CustomerAppStatusbarBackgroundColorByHexString: string;
  CustomerAppId: string;
  CustomerAppName: string;
  CustomerAppFirstPagePathWithTab: string;
  CustomerAppFirstPagePath: string;
  CustomerAppMenuJson: string;
  CustomerAppResetDate: string;
  AppUpdateMessage: string;
  ShowAppOnBoarding: FlagOrText;
  PagingRecordCount: NumberOrText;
  /** The operator's time zone, such as "Europe/Berlin". Without it the device's time zone is used. */
  TimeZone: string;
  GoogleConnectClientId: string;
  FacebookClientId: string;
  AppleClientId: string;
  OneSignalAppId: string;
  IOSOneSignalAppId: string;
  GoogleProjectNumber: string;
  CustomerAppOrderAttachmentImagesLimit: number;
  CustomerAppOrderAttachmentVideosLimit: number;
  IsChatAttachmentAllowed: FlagOrText;
  ClearStorage: FlagOrText;
}

export interface ShopType {
  Id: number;
  Name: string;
  Description: string;
  FileUrl: string;
  Published: boolean;
  ScheduledDeliveryEnabled: boolean;
  ScheduledDeliveryTitle: string;
  ScheduledDeliveryDescription: string;
  CheckoutFileUploadEnabled: boolean;
  /**
   * Independent of `CheckoutFileUploadEnabled` in the type, which also permits true here while the
   * upload is disabled.
   */
  CheckoutFileUploadRequired: boolean;
  CheckoutFileUploadTitle: string;
  CheckoutFileUploadDescription: string;
  CheckoutInstructionEnabled: boolean;
  CheckoutInstructionTitle: string;
  CheckoutInstructionDescription: string;
  OrderPreparationTimeEnabled: boolean;
}

export interface AppLoadInfo {
  DefaultLatitude: number;
  DefaultLongitude: number;
  AllowCustomerToPauseIndividualSubscription: boolean;
  LanguageList: Language[];
  StoreName: string;
  CompanyName: string;
  CompanyAddress: string;
  CompanyContact: string;
  CompanyUrl: string;
  AdminLogoUrl: string;
  ShopTypeList: ShopType[];
  IsMultiLingual: boolean;
  IsMultiCurrency: boolean;
  CurrencyList: Currency[];
  AllowCustomersToUploadAvatars: boolean;
}

export interface CustomerNotification {
  Id: number;
  CreatedOnUtc: string;
  /** HTML. */
  Message: string;
}
