/*
 * Turns the configuration document of the server into checked settings and copies them into
 * `AppVariables`. `parseConfig` runs one reader for each key of `readers` and keeps the results
 * that aren't undefined. The copy functions then walk lists of pairs that name a setting and the
 * field that receives it. Settings on the device are parsed by the same readers on the next visit,
 * so a reader must accept its own output. A new setting needs an entry in `readers`, and also one
 * in a list if it belongs in a field.
 */
import { msPerDay } from '../../common/durations.ts';
import { AppTheme, TabsTemplate } from '../../common/enums.ts';
import type { AppConfig } from '../../records/shell.ts';
import type { AppVariables } from '../../utility/app-variables.ts';

/** Checks a setting and converts it for the application. Returns undefined if the value is invalid. */
type SettingReader = (value: unknown) => unknown;

/**
 * Numbers become texts, so 0 gives "0" and counts as present. A text of spaces is empty after
 * trimming and gives undefined.
 */
const readText: SettingReader = (value) =>
  (['string', 'number'].includes(typeof value) && `${value as string}`.trim()) || undefined;

/** Unlike `readText`, this accepts an empty text, but no number. */
const readAnyText: SettingReader = (value) => (typeof value === 'string' ? value : undefined);

/**
 * Builds a reader for a range that includes both limits. With 0 and 120, "18" gives 18, while 121
 * gives undefined.
 */
const readNumber =
  (min: number, max = Infinity): SettingReader =>
  (value) => {
    // `Number` alone would turn null, false and an empty text into 0, so whatever `readText`
    // rejects becomes NaN. NaN fails both comparisons below, as does a text such as "abc".
    const result = readText(value) === undefined ? NaN : Number(value);
    return result >= min && result <= max ? result : undefined;
  };

/**
 * Returns the member that equals the number, so "2" is accepted if 2 is a member. An invalid
 * number is undefined, which equals no member.
 */
const readEnumValue =
  (values: Record<string, number>): SettingReader =>
  (value) =>
    Object.values(values).find((one) => one === readNumber(0)(value));

/** Accepts a boolean or the texts "true" and "false". */
const readBoolean: SettingReader = (value) => ({ true: true, false: false })[String(value)];

/**
 * Drops entries that aren't objects, null included. A list without usable entries counts as
 * missing, so it can't replace a current list with an empty one.
 */
const readRecords = (value: unknown): object[] | undefined => {
  const records = Array.isArray(value) ? value.filter((entry) => entry && typeof entry === 'object') : [];
  return records.length ? records : undefined;
};

/**
 * Checks both levels of the menu. An entry without usable sub-entries gets undefined here, which
 * `buildMenu` later replaces with an empty list.
 */
const readMenu: SettingReader = (value) =>
  readRecords(value)?.map((entry) => ({
    ...entry,
    subCategory: readRecords((entry as { subCategory?: unknown }).subCategory),
  }));

/**
 * Keeps countries whose `Id` is a number from 1 upwards. The filter can rely on truthiness because
 * this minimum excludes 0. The entries stay as they are, so an `Id` sent as a text remains a text.
 */
const readCountries: SettingReader = (value) => {
  const usableCountries = readRecords(value)?.filter((country) => readNumber(1)((country as { Id?: unknown }).Id));
  return usableCountries?.length ? usableCountries : undefined;
};

const readPath: SettingReader = (value) => {
  const path = readAnyText(value) as string | undefined;
  return path && /^\s*\/?[\w-]+(\/[\w-]+)*([;?][\w=&;-]*)?\s*$/.test(path)
    ? path.trim().replace(/^\/?/, '/')
    : undefined;
};

/**
 * Accepts three or six hexadecimal digits, such as "#fff", but not four. If `readText` returns
 * undefined, the template makes it the text "undefined", which fails the pattern.
 */
const readColor: SettingReader = (value) =>
  /^#([\da-f]{3}){1,2}$/i.test(`${readText(value)}`) ? readText(value) : undefined;

/**
 * Accepts numbers separated by dots, such as "2.10.1", but not "v2" or "2.". The JSON number 2.10
 * arrives as "2.1", so such a version has to be sent as a text.
 */
const readVersion: SettingReader = (value) =>
  /^\d+(\.\d+)*$/.test(`${readText(value)}`) ? readText(value) : undefined;

/**
 * Each setting that the application uses, with the function that checks it. If a setting is missing or invalid, the
 * application keeps its current value. All other settings of the configuration document are left out: the device stores
 * the result, and they can contain secrets of the server.
 */
const readers: Record<keyof AppConfig, SettingReader> = {
  AppMenu: readMenu,
  SupportWhatsAppNumber: readText,
  MinimumYearsForDOB: readNumber(0, 120),
  ThemeId: readEnumValue(AppTheme),
  CountryEnum: readCountries,

  CustomerAppAppleStoreVersion: readVersion,
  IOSAppId: readText,
  CustomerAppAppleIsUpdateMandatory: readBoolean,
  CustomerAppAppleServiceStatus: readBoolean,
  CustomerAppAppleServiceDownMessage: readText,
  CustomerAppAndroidServiceUpDateTime: readAnyText,
  CustomerAppAndroidStoreVersionForTestingPurpose: readVersion,
  CustomerAppAndroidStoreVersion: readVersion,
  CustomerAppAndroidIsUpdateMandatory: readBoolean,
  CustomerAppAndroidServiceStatus: readBoolean,
  CustomerAppAndroidServiceDownMessage: readText,

  OtpTimeoutInSeconds: readNumber(1, msPerDay / 1000),
  GoogleMapApiKey: readText,
  AppSetupNote: readText,
  AppUpdateNote: readText,
  LanguageEnum: readRecords,
  TemplateId: readEnumValue(TabsTemplate),
  CustomerAppIOSStoreUrl: readText,
  CustomerAppAndroidStoreUrl: readText,
  LanguageVersion: readText,
  UpdateLanguageStringFromAPI: readBoolean,
  // A value below a second must be a mistake, and would cause too many requests.
  orderDetailsTrackingInterval: readNumber(1000, msPerDay),
  shareAppMessage: readText,
  // Null becomes undefined, because `copy` would otherwise write it over the current value. Other
  // values pass unchecked.
  DefaultMap: (value) => value ?? undefined,
  IsGoogleMapEnabled: readBoolean,
  maxSizeInBytes: readNumber(1),
  PlaceOrderFromWebEnabled: readBoolean,
  maxSizeAddMoneyBankReceipt: readNumber(1),
  CustomerAppStatusbarBackgroundColorByHexString: readColor,
  CustomerAppId: readText,
  CustomerAppName: readText,
  CustomerAppFirstPagePathWithTab: readPath,
  CustomerAppFirstPagePath: readPath,
  CustomerAppMenuJson: readText,
  CustomerAppResetDate: readText,
  AppUpdateMessage: readText,
  ShowAppOnBoarding: readBoolean,
  PagingRecordCount: readNumber(1, 1000),
  TimeZone: readText,
  GoogleConnectClientId: readText,
  FacebookClientId: readText,
  AppleClientId: readText,
  OneSignalAppId: readText,
  IOSOneSignalAppId: readText,
  GoogleProjectNumber: readText,
  CustomerAppOrderAttachmentImagesLimit: readNumber(0),
  CustomerAppOrderAttachmentVideosLimit: readNumber(0),
  IsChatAttachmentAllowed: readBoolean,
  ClearStorage: readBoolean,
};

/**
 * A key may appear in several pairs, and several keys may fill the same field.
 */
type SettingTarget = [key: keyof AppConfig, field: keyof AppVariables];

const firstSettings: SettingTarget[] = [
  ['AppMenu', 'appMenu'],
  ['SupportWhatsAppNumber', 'SupportWhatsAppNumber'],
  ['MinimumYearsForDOB', 'MinimumYearsForDOB'],
  ['ThemeId', 'themeNumber'],
];

/**
 * Shares fields such as `appCurrentVersion` with `androidSettings`, so one call must copy only one
 * of these lists.
 */
const iosSettings: SettingTarget[] = [
  ['CustomerAppAppleStoreVersion', 'appCurrentVersion'],
  ['IOSAppId', 'IOSAppId'],
  ['CustomerAppAppleIsUpdateMandatory', 'isMandatoryUpdate'],
  ['CustomerAppAppleServiceStatus', 'CustomerAppAppleServiceStatus'],
  ['CustomerAppAppleServiceDownMessage', 'CustomerAppAppleServiceDownMessage'],
  ['CustomerAppAndroidServiceUpDateTime', 'CustomerAppAndroidServiceUpDateTime'],
];

/**
 * The order matters: both versions go to `appCurrentVersion`, and the later pair wins. With "5.0"
 * for the store and "5.1" for testing, the field gets "5.1"; without a testing version it stays
 * "5.0".
 */
const androidSettings: SettingTarget[] = [
  ['CustomerAppAndroidStoreVersion', 'appCurrentVersion'],
  ['CustomerAppAndroidStoreVersionForTestingPurpose', 'appCurrentVersion'],
  ['CustomerAppAndroidIsUpdateMandatory', 'isMandatoryUpdate'],
  ['CustomerAppAndroidServiceStatus', 'CustomerAppAndroidServiceStatus'],
  ['CustomerAppAndroidServiceDownMessage', 'CustomerAppAndroidServiceDownMessage'],
  ['CustomerAppAndroidServiceUpDateTime', 'CustomerAppAndroidServiceUpDateTime'],
];

/**
 * `TemplateId` fills two fields. `CountryEnum`, `CustomerAppId` and `ClearStorage` are absent
 * because other code reads them directly from the settings.
 */
const commonSettings: SettingTarget[] = [
  ['OtpTimeoutInSeconds', 'OtpTimeoutInSeconds'],
  ['GoogleMapApiKey', 'googleMapApiKey'],
  ['AppSetupNote', 'AppSetupNote'],
  ['AppUpdateNote', 'AppUpdateNote'],
  ['LanguageEnum', 'availableLanguages'],
  ['TemplateId', 'homePageTemplateId'],
  ['TemplateId', 'tabTemplate'],
  ['CustomerAppIOSStoreUrl', 'CustomerAppIOSStoreUrl'],
  ['CustomerAppAndroidStoreUrl', 'CustomerAppAndroidStoreUrl'],
  ['LanguageVersion', 'LanguageVersion'],
  ['UpdateLanguageStringFromAPI', 'UpdateLanguageStringFromAPI'],
  ['orderDetailsTrackingInterval', 'orderDetailsTrackingInterval'],
  ['shareAppMessage', 'shareAppMessage'],
  ['DefaultMap', 'defaultMap'],
  ['IsGoogleMapEnabled', 'IsGoogleMapEnabled'],
  ['maxSizeInBytes', 'maxSizeInBytes'],
  ['PlaceOrderFromWebEnabled', 'PlaceOrderFromWebEnabled'],
  ['maxSizeAddMoneyBankReceipt', 'maxSizeAddMoneyBankReceipt'],
  ['CustomerAppStatusbarBackgroundColorByHexString', 'CustomerAppStatusbarBackgroundColorByHexString'],
  ['CustomerAppName', 'CustomerAppName'],
  ['CustomerAppMenuJson', 'CustomerAppMenuJson'],
  ['CustomerAppResetDate', 'CustomerAppResetDate'],
  ['AppUpdateMessage', 'AppUpdateMessage'],
  ['ShowAppOnBoarding', 'ShowAppOnBoarding'],
  ['PagingRecordCount', 'PagingRecordCount'],
  ['TimeZone', 'operatorTimeZone'],
  ['GoogleConnectClientId', 'GoogleConnectClientId'],
  ['FacebookClientId', 'FacebookClientId'],
  ['AppleClientId', 'AppleClientId'],
  ['OneSignalAppId', 'OneSignalAppId'],
  ['IOSOneSignalAppId', 'IOSOneSignalAppId'],
  ['GoogleProjectNumber', 'googleProjectNumber'],
  ['CustomerAppOrderAttachmentImagesLimit', 'CustomerAppOrderAttachmentImagesLimit'],
  ['CustomerAppOrderAttachmentVideosLimit', 'CustomerAppOrderAttachmentVideosLimit'],
  ['IsChatAttachmentAllowed', 'IsChatAttachmentAllowed'],
];

/**
 * Copies in the order of `entries`. Only undefined is skipped, so false, 0 and an empty text do
 * replace the current value.
 */
function copy(from: Partial<AppConfig>, to: AppVariables, entries: SettingTarget[]): void {
  for (const [key, field] of entries) if (from[key] !== undefined) Object.assign(to, { [field]: from[key] });
}

/**
 * Reads the valid settings of a configuration document. Returns undefined if the document isn't JSON, or if it lists no
 * country, because the application can't start without a country.
 */
export function parseConfig(document: string): Partial<AppConfig> | undefined {
  // An empty text makes `JSON.parse` throw, so `lastConfiguration` gets undefined when nothing is
  // stored.
  try {
    const raw = JSON.parse(document) as Record<string, unknown> | null;
    // Going through `readers` instead of the document keeps unknown keys out of the result. The
    // document "null" is valid JSON, and `raw?.` then gives each reader undefined.
    const entries = Object.entries(readers).map(([key, reader]) => [key, reader(raw?.[key])] as const);
    const settings = Object.fromEntries(entries.filter(([, value]) => value !== undefined)) as Partial<AppConfig>;
    return settings.CountryEnum && settings;
  } catch {
    return undefined;
  }
}

export const copyFirstSettings = (from: Partial<AppConfig>, to: AppVariables) => copy(from, to, firstSettings);

/**
 * Leaves out the settings of `copyFirstSettings`. Any platform other than iOS, a browser included,
 * gets the Android list.
 */
export function copySettings(
  from: Partial<AppConfig>,
  to: AppVariables,
  platform: { isIos: boolean; isPhone: boolean },
): void {
  // Both keys end in the same field, so only the one that suits the device is copied.
  const firstPageKey = platform.isPhone ? 'CustomerAppFirstPagePathWithTab' : 'CustomerAppFirstPagePath';
  copy(from, to, [
    ...(platform.isIos ? iosSettings : androidSettings),
    ...commonSettings,
    [firstPageKey, 'CustomerAppOnAppInitFirstPagePath'],
  ]);
}

/**
 * A missing setting counts as false. The text "true" works too, because `readBoolean` has already
 * converted it.
 */
export const shouldClearStorage = (from: Partial<AppConfig>) => from.ClearStorage === true;
