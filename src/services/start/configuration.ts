import { msPerDay } from '../../common/durations.ts';
import { AppTheme, TabsTemplate } from '../../common/enums.ts';
import type { AppConfig } from '../../records/shell.ts';
import type { AppVariables } from '../../utility/app-variables.ts';

/** Checks a setting and converts it for the application. Returns undefined if the value is invalid. */
type Reader = (value: unknown) => unknown;

const text: Reader = (value) =>
  (['string', 'number'].includes(typeof value) && `${value as string}`.trim()) || undefined;

/** Accepts an empty text, which has a meaning for some settings. */
const anyText: Reader = (value) => (typeof value === 'string' ? value : undefined);

const number =
  (min: number, max = Infinity): Reader =>
  (value) => {
    const read = text(value) === undefined ? NaN : Number(value);
    return read >= min && read <= max ? read : undefined;
  };

const oneOf =
  (values: Record<string, number>): Reader =>
  (value) =>
    Object.values(values).find((one) => one === number(0)(value));

/** Accepts a boolean or the texts "true" and "false". */
const flag: Reader = (value) => ({ true: true, false: false })[String(value)];

const records = (value: unknown): object[] | undefined => {
  const all = Array.isArray(value) ? value.filter((one) => one && typeof one === 'object') : [];
  return all.length ? all : undefined;
};

const menu: Reader = (value) =>
  records(value)?.map((entry) => ({
    ...entry,
    subCategory: records((entry as { subCategory?: unknown }).subCategory),
  }));

const countries: Reader = (value) => {
  const usable = records(value)?.filter((country) => number(1)((country as { Id?: unknown }).Id));
  return usable?.length ? usable : undefined;
};

const page: Reader = (value) => {
  const path = anyText(value) as string | undefined;
  return path && /^\s*\/?[\w-]+(\/[\w-]+)*([;?][\w=&;-]*)?\s*$/.test(path)
    ? path.trim().replace(/^\/?/, '/')
    : undefined;
};

const color: Reader = (value) => (/^#([\da-f]{3}){1,2}$/i.test(`${text(value)}`) ? text(value) : undefined);

const version: Reader = (value) => (/^\d+(\.\d+)*$/.test(`${text(value)}`) ? text(value) : undefined);

/**
 * Each setting that the application uses, with the function that checks it. If a setting is missing or invalid, the
 * built-in value stays. All other settings of the document are ignored, because they can contain secrets of the server.
 */
const readers: Record<keyof AppConfig, Reader> = {
  AppMenu: menu,
  SupportWhatsAppNumber: text,
  MinimumYearsForDOB: number(0, 120),
  ThemeId: oneOf(AppTheme),
  CountryEnum: countries,

  CustomerAppAppleStoreVersion: version,
  IOSAppId: text,
  CustomerAppAppleIsUpdateMandatory: flag,
  CustomerAppAppleServiceStatus: flag,
  CustomerAppAppleServiceDownMessage: text,
  CustomerAppAndroidServiceUpDateTime: anyText,
  CustomerAppAndroidStoreVersionForTestingPurpose: version,
  CustomerAppAndroidStoreVersion: version,
  CustomerAppAndroidIsUpdateMandatory: flag,
  CustomerAppAndroidServiceStatus: flag,
  CustomerAppAndroidServiceDownMessage: text,

  OtpTimeoutInSeconds: number(1, msPerDay / 1000),
  GoogleMapApiKey: text,
  AppSetupNote: text,
  AppUpdateNote: text,
  LanguageEnum: records,
  TemplateId: oneOf(TabsTemplate),
  CustomerAppIOSStoreUrl: text,
  CustomerAppAndroidStoreUrl: text,
  LanguageVersion: text,
  UpdateLanguageStringFromAPI: flag,
  // A value below a second must be a mistake, and would cause too many requests.
  orderDetailsTrackingInterval: number(1000, msPerDay),
  shareAppMessage: text,
  DefaultMap: (value) => value ?? undefined,
  IsGoogleMapEnabled: flag,
  maxSizeInBytes: number(1),
  PlaceOrderFromWebEnabled: flag,
  maxSizeAddMoneyBankReceipt: number(1),
  CustomerAppStatusbarBackgroundColorByHexString: color,
  CustomerAppId: text,
  CustomerAppName: text,
  CustomerAppFirstPagePathWithTab: page,
  CustomerAppFirstPagePath: page,
  CustomerAppMenuJson: text,
  CustomerAppResetDate: text,
  AppUpdateMessage: text,
  ShowAppOnBoarding: flag,
  PagingRecordCount: number(1, 1000),
  TimeZone: text,
  GoogleConnectClientId: text,
  FacebookClientId: text,
  AppleClientId: text,
  OneSignalAppId: text,
  IOSOneSignalAppId: text,
  GoogleProjectNumber: text,
  CustomerAppOrderAttachmentImagesLimit: number(0),
  CustomerAppOrderAttachmentVideosLimit: number(0),
  IsChatAttachmentAllowed: flag,
  ClearStorage: flag,
};

type SettingTarget = [key: keyof AppConfig, field: keyof AppVariables];

const firstSettings: SettingTarget[] = [
  ['AppMenu', 'appMenu'],
  ['SupportWhatsAppNumber', 'SupportWhatsAppNumber'],
  ['MinimumYearsForDOB', 'MinimumYearsForDOB'],
  ['ThemeId', 'themeNumber'],
];

const iosSettings: SettingTarget[] = [
  ['CustomerAppAppleStoreVersion', 'appCurrentVersion'],
  ['IOSAppId', 'IOSAppId'],
  ['CustomerAppAppleIsUpdateMandatory', 'isMandatoryUpdate'],
  ['CustomerAppAppleServiceStatus', 'CustomerAppAppleServiceStatus'],
  ['CustomerAppAppleServiceDownMessage', 'CustomerAppAppleServiceDownMessage'],
  ['CustomerAppAndroidServiceUpDateTime', 'CustomerAppAndroidServiceUpDateTime'],
];

const androidSettings: SettingTarget[] = [
  ['CustomerAppAndroidStoreVersion', 'appCurrentVersion'],
  ['CustomerAppAndroidStoreVersionForTestingPurpose', 'appCurrentVersion'],
  ['CustomerAppAndroidIsUpdateMandatory', 'isMandatoryUpdate'],
  ['CustomerAppAndroidServiceStatus', 'CustomerAppAndroidServiceStatus'],
  ['CustomerAppAndroidServiceDownMessage', 'CustomerAppAndroidServiceDownMessage'],
  ['CustomerAppAndroidServiceUpDateTime', 'CustomerAppAndroidServiceUpDateTime'],
];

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
  ['TimeZone', 'operatorZone'],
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

function copy(from: Partial<AppConfig>, to: AppVariables, entries: SettingTarget[]): void {
  for (const [key, field] of entries) if (from[key] !== undefined) Object.assign(to, { [field]: from[key] });
}

/**
 * Reads the valid settings of a configuration document. Returns undefined if the document isn't JSON or lists no
 * country, because the application can't start without one.
 */
export function readDocument(document: string): Partial<AppConfig> | undefined {
  try {
    const raw = JSON.parse(document) as Record<string, unknown> | null;
    const read = Object.entries(readers).map(([key, reader]) => [key, reader(raw?.[key])] as const);
    const settings = Object.fromEntries(read.filter(([, value]) => value !== undefined)) as Partial<AppConfig>;
    return settings.CountryEnum && settings;
  } catch {
    return undefined;
  }
}

export const copyFirstSettings = (from: Partial<AppConfig>, to: AppVariables) => copy(from, to, firstSettings);

export function copySettings(from: Partial<AppConfig>, to: AppVariables, on: { ios: boolean; device: boolean }): void {
  const firstPage = on.device ? 'CustomerAppFirstPagePathWithTab' : 'CustomerAppFirstPagePath';
  copy(from, to, [
    ...(on.ios ? iosSettings : androidSettings),
    ...commonSettings,
    [firstPage, 'CustomerAppOnAppInitFirstPagePath'],
  ]);
}

export const shouldClearStorage = (from: Partial<AppConfig>) => from.ClearStorage === true;
