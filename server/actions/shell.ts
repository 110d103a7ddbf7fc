/*
 * Supplies what the application needs to start: its labels, the general settings, and the lists of
 * languages, currencies and shop types. It also changes the language or currency. Those changes
 * are stored for signed-in customers, whereas visitors just get the reply.
 */
import { ApiResultStatus } from '../../src/common/enums.ts';
import { company } from '../../src/environments/company.ts';
import type { AppLoadInfo, Language } from '../../src/records/shell.ts';
import { encryptJson } from '../cipher.ts';
import { countries, currencies } from '../data/countries.ts';
import { operatorLabels } from '../data/labels.ts';
import { shopTypes } from '../data/shop-types.ts';
import { Refusal } from '../refusal.ts';
import { isLanguage, languages, translate, type LanguageId } from '../texts.ts';
import type { Actions } from './action.ts';

/**
 * Holds the encrypted labels by language for as long as the process runs. The labels of a language
 * are built on its first request, so later changes to them show up only after a restart.
 */
const encryptedLabels = new Map<LanguageId, string>();
/**
 * Copies three fields, so anything else in `languages` stays on the server.
 */
const languageList: Language[] = languages.map(({ Id, Name, Rtl }) => ({ Id, Name, Rtl }));

const unknownLanguageText = [
  'We don’t speak that language yet.',
  'Todavía no hablamos ese idioma.',
  'لا ندعم هذه اللغة بعد.',
] as const;
const languageChangedText = ['Language changed', 'Idioma cambiado', 'تم تغيير اللغة'] as const;

export const shell: Actions = {
  'GET Common/FetchLocaleResources': ({ l }: { l: string }) => {
    // Labels are needed even if the language is unknown, so this falls back to language 1 instead
    // of refusing.
    const language = isLanguage(l) ? (Number(l) as LanguageId) : 1;
    const encrypted = encryptedLabels.get(language) ?? encryptJson(operatorLabels(language));
    encryptedLabels.set(language, encrypted);
    return { r: encrypted };
  },

  'GET Common/GetAppLoadInformation': (_request, { countryId, language, market }) => {
    // If no country has the id, the first one supplies the position, so `countries` must not be
    // empty.
    const currentCountry = countries.find(({ id }) => id === countryId) ?? countries[0];
    const [DefaultLatitude, DefaultLongitude] = currentCountry.position;
    return {
      a: encryptJson<AppLoadInfo>({
        DefaultLatitude,
        DefaultLongitude,
        AllowCustomerToPauseIndividualSubscription: market.settings.canPauseSingleSubscription,
        LanguageList: languageList,
        StoreName: 'Korvalo',
        CompanyName: company.legalName,
        CompanyAddress: company.registeredAddress,
        CompanyContact: company.hotline.written,
        CompanyUrl: company.website,
        AdminLogoUrl: 'assets/logo.png',
        ShopTypeList: shopTypes(language),
        IsMultiLingual: true,
        IsMultiCurrency: true,
        CurrencyList: currencies.map(({ Id, Name, Symbol }) => ({ Id, Name: translate(Name, language), Symbol })),
        AllowCustomersToUploadAvatars: true,
      }),
    };
  },

  'POST Common/GetAllShopTypes': (_request, { language }) => ({ r: encryptJson(shopTypes(language)) }),

  'POST Common/SetLanguage': ({ r }: { r: number }, { customer }) => {
    const language = languageList.find(({ Id }) => Id === r);
    // The refusal comes before the assignment, so an unknown id never reaches the customer's
    // record.
    if (!language || !isLanguage(r)) throw new Refusal(unknownLanguageText);
    if (customer) customer.language = r;
    // The confirmation is in the language just chosen, not the one in which the request was made.
    return { r: encryptJson(language), h: translate(languageChangedText, r) };
  },

  'POST Common/SetCurrency': ({ r }: { r: string }, { customer, market, token }) => {
    const currency = currencies.find(({ Id }) => Id === Number(r));
    // An unknown currency changes nothing and gives `Fail`. The status depends on the currency
    // alone, so a visitor gets `Success` for a known one although nothing is stored here.
    if (customer && currency) market.customers.setCurrency(customer, currency.Id, token);
    return { Status: currency ? ApiResultStatus.Success : ApiResultStatus.Fail };
  },
};
