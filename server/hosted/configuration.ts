/*
 * Assembles the settings document for the application from the menu, the countries, the languages
 * and fixed demo values. The country list is prepared once at load, while the document is put
 * together on each call. The environment decides which countries it contains, and the market's own
 * settings are applied last.
 */
import type { AppConfig, CountryConfig } from '../../src/records/shell.ts';
import { countries } from '../data/countries.ts';
import { appMenu } from '../data/menu/menu.ts';
import type { Market } from '../market/market.ts';
import { languages } from '../texts.ts';

/**
 * The country with id 2 is the default, wherever it stands in the list.
 */
const countryConfigs: CountryConfig[] = countries.map((country) => ({
  Id: country.id,
  Name: country.name,
  IsDefault: country.id === 2,
  BackgroundColor: country.color,
  DefaultLanguageId: country.language,
  DefaultCurrencyId: country.currency,
}));

/**
 * The settings that the application loads when it starts. In the test environment "UAT", customers can choose between
 * several countries.
 */
export function configurationDocument(environment: string, market: Market): Partial<AppConfig> {
  // Outside "UAT" the document has just this country. It is copied with `IsDefault` set to false,
  // so the shared entry in `countryConfigs` keeps its value. The comparison is exact: "uat" also
  // gets the single country.
  const [firstCountry] = countryConfigs;
  // The order matters: `market.settings.configuration` is spread at the end, so a key there
  // replaces the value above it, and a new setting has to go before the spread to stay adjustable.
  // Some switches are the strings 'true' and 'false', others are booleans; keep each form, since
  // the string 'false' counts as true in a plain condition. `AppMenu` is the shared array, not a
  // copy, so a change to it would show up in later documents. `TimeZone` is the zone of the server
  // process.
  return {
    AppMenu: appMenu,
    SupportWhatsAppNumber: '8055551000',
    MinimumYearsForDOB: 16,
    ThemeId: 1,
    CountryEnum: environment === 'UAT' ? countryConfigs : [{ ...firstCountry, IsDefault: false }],

    CustomerAppAppleStoreVersion: '1.0.0',
    IOSAppId: '0000000000',
    CustomerAppAppleIsUpdateMandatory: 'false',
    CustomerAppAppleServiceStatus: 'true',
    CustomerAppAppleServiceDownMessage: 'We are tidying up the market. Back in a moment.',
    CustomerAppAndroidServiceUpDateTime: '',
    CustomerAppAndroidStoreVersionForTestingPurpose: '',
    CustomerAppAndroidStoreVersion: '1.0.0',
    CustomerAppAndroidIsUpdateMandatory: 'false',
    CustomerAppAndroidServiceStatus: 'true',
    CustomerAppAndroidServiceDownMessage: 'We are tidying up the market. Back in a moment.',

    OtpTimeoutInSeconds: 45,
    GoogleMapApiKey: 'demo',
    AppUpdateNote: 'Setting the tables …',
    LanguageEnum: languages.map(({ Id, Name, Rtl }) => ({ Id, Name, Rtl })),
    TemplateId: 2,
    CustomerAppIOSStoreUrl: 'https://korvalo.example/ios',
    CustomerAppAndroidStoreUrl: 'https://korvalo.example/android',
    LanguageVersion: '1',
    UpdateLanguageStringFromAPI: true,
    orderDetailsTrackingInterval: 5000,
    IsGoogleMapEnabled: false,
    maxSizeInBytes: '3145728',
    PlaceOrderFromWebEnabled: true,
    maxSizeAddMoneyBankReceipt: '3145728',
    CustomerAppStatusbarBackgroundColorByHexString: '#0b7a49',
    CustomerAppId: 'KORVALO_1',
    CustomerAppName: 'Korvalo',
    CustomerAppFirstPagePathWithTab: '/app/tabs/food-delivery-home',
    CustomerAppFirstPagePath: '/food-delivery-home',
    ShowAppOnBoarding: 'false',
    PagingRecordCount: '10',
    TimeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    OneSignalAppId: '00000000-0000-4000-8000-000000000001',
    IOSOneSignalAppId: '00000000-0000-4000-8000-000000000002',
    CustomerAppOrderAttachmentImagesLimit: 5,
    CustomerAppOrderAttachmentVideosLimit: 1,
    IsChatAttachmentAllowed: 'true',
    ClearStorage: 'false',
    ...market.settings.configuration,
  };
}
