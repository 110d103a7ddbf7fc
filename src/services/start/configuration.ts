import type { AppConfig } from '../../records/shell.ts';
import type { AppVariables } from '../../utility/app-variables.ts';

/** A flag may come as the text "true"; a text that is no JSON counts as absent. */
function flag(value: unknown): boolean | undefined {
  if (typeof value === 'boolean') return value;
  return value === 'true' ? true : value === 'false' ? false : undefined;
}

const same = <T>(value: T) => value;
const number = (value: unknown) => (Number.isFinite(Number(value)) ? Number(value) : undefined);

type Copy = {
  [Key in keyof AppConfig]: [key: Key, field: keyof AppVariables, read: (value: AppConfig[Key]) => unknown];
}[keyof AppConfig];

const first: Copy[] = [
  ['AppMenu', 'appMenu', same],
  ['SupportWhatsAppNumber', 'SupportWhatsAppNumber', same],
  ['MinimumYearsForDOB', 'MinimumYearsForDOB', same],
  ['ThemeId', 'themeNumber', number],
];

const ios: Copy[] = [
  ['CustomerAppAppleStoreVersion', 'appCurrentVersion', same],
  ['IOSAppId', 'IOSAppId', same],
  ['CustomerAppAppleIsUpdateMandatory', 'isMandatoryUpdate', flag],
  ['CustomerAppAppleServiceStatus', 'CustomerAppAppleServiceStatus', flag],
  ['CustomerAppAppleServiceDownMessage', 'CustomerAppAppleServiceDownMessage', same],
  ['CustomerAppAndroidServiceUpDateTime', 'CustomerAppAndroidServiceUpDateTime', same],
];

const android: Copy[] = [
  ['CustomerAppAndroidStoreVersion', 'appCurrentVersion', same],
  ['CustomerAppAndroidStoreVersionForTestingPurpose', 'appCurrentVersion', (version: string) => version || undefined],
  ['CustomerAppAndroidIsUpdateMandatory', 'isMandatoryUpdate', flag],
  ['CustomerAppAndroidServiceStatus', 'CustomerAppAndroidServiceStatus', flag],
  ['CustomerAppAndroidServiceDownMessage', 'CustomerAppAndroidServiceDownMessage', same],
  ['CustomerAppAndroidServiceUpDateTime', 'CustomerAppAndroidServiceUpDateTime', same],
];

const common: Copy[] = [
  ['OtpTimeoutInSeconds', 'OtpTimeoutInSeconds', same],
  ['GoogleMapApiKey', 'googleMapApiKey', same],
  ['AppSetupNote', 'AppSetupNote', same],
  ['AppUpdateNote', 'AppUpdateNote', same],
  ['LanguageEnum', 'availableLanguages', same],
  ['TemplateId', 'homePageTemplateId', number],
  ['TemplateId', 'tabTemplate', number],
  ['CustomerAppIOSStoreUrl', 'CustomerAppIOSStoreUrl', same],
  ['CustomerAppAndroidStoreUrl', 'CustomerAppAndroidStoreUrl', same],
  ['LanguageVersion', 'LanguageVersion', same],
  ['UpdateLanguageStringFromAPI', 'UpdateLanguageStringFromAPI', flag],
  ['orderDetailsTrackingInterval', 'orderDetailsTrackingInterval', same],
  ['shareAppMessage', 'shareAppMessage', same],
  ['DefaultMap', 'defaultMap', same],
  ['IsGoogleMapEnabled', 'IsGoogleMapEnabled', flag],
  ['maxSizeInBytes', 'maxSizeInBytes', number],
  ['PlaceOrderFromWebEnabled', 'PlaceOrderFromWebEnabled', flag],
  ['maxSizeAddMoneyBankReceipt', 'maxSizeAddMoneyBankReceipt', number],
  ['CustomerAppStatusbarBackgroundColorByHexString', 'CustomerAppStatusbarBackgroundColorByHexString', same],
  ['CustomerAppName', 'CustomerAppName', same],
  ['CustomerAppMenuJson', 'CustomerAppMenuJson', same],
  ['CustomerAppResetDate', 'CustomerAppResetDate', same],
  ['AppUpdateMessage', 'AppUpdateMessage', same],
  ['ShowAppOnBoarding', 'ShowAppOnBoarding', flag],
  ['PagingRecordCount', 'PagingRecordCount', same],
  ['TimeZone', 'operatorZone', same],
  ['GoogleConnectClientId', 'GoogleConnectClientId', same],
  ['FacebookClientId', 'FacebookClientId', same],
  ['AppleClientId', 'AppleClientId', same],
  ['OneSignalAppId', 'OneSignalAppId', same],
  ['IOSOneSignalAppId', 'IOSOneSignalAppId', same],
  ['GoogleProjectNumber', 'googleProjectNumber', same],
  ['CustomerAppOrderAttachmentImagesLimit', 'CustomerAppOrderAttachmentImagesLimit', same],
  ['CustomerAppOrderAttachmentVideosLimit', 'CustomerAppOrderAttachmentVideosLimit', same],
  ['IsChatAttachmentAllowed', 'IsChatAttachmentAllowed', flag],
];

/** Copies what the document holds. A key that is absent or unreadable leaves its field as it is. */
function copy(from: Partial<AppConfig>, to: AppVariables, entries: Copy[]): void {
  for (const [key, field, read] of entries) {
    const given = from[key];
    const value = given === undefined || given === null ? undefined : (read as (value: unknown) => unknown)(given);
    if (value !== undefined) Object.assign(to, { [field]: value });
  }
}

/** The document may hold secrets of the server beside what the application reads: they go no further. */
const read = new Set<string>([
  ...[...first, ...ios, ...android, ...common].map(([key]) => key),
  ...(['ClearStorage', 'CountryEnum', 'CustomerAppId'] satisfies (keyof AppConfig)[]),
  ...(['CustomerAppFirstPagePath', 'CustomerAppFirstPagePathWithTab'] satisfies (keyof AppConfig)[]),
]);

/** The document, if it is one that the application can start with. */
export function readDocument(text: string): Partial<AppConfig> | undefined {
  try {
    const document = JSON.parse(text) as Partial<AppConfig> | null;
    if (!Array.isArray(document?.CountryEnum) || !document.CountryEnum.length) return undefined;
    return Object.fromEntries(Object.entries(document).filter(([key]) => read.has(key)));
  } catch {
    return undefined;
  }
}

export const copyFirstSettings = (from: Partial<AppConfig>, to: AppVariables) => copy(from, to, first);

export function copySettings(from: Partial<AppConfig>, to: AppVariables, on: { ios: boolean; device: boolean }): void {
  const firstPage: Copy = [
    on.device ? 'CustomerAppFirstPagePathWithTab' : 'CustomerAppFirstPagePath',
    'CustomerAppOnAppInitFirstPagePath',
    same,
  ];
  copy(from, to, [...(on.ios ? ios : android), ...common, firstPage]);
}

export const wantsClearedStorage = (from: Partial<AppConfig>) => flag(from.ClearStorage) === true;
