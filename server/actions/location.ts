/*
 * Provides the address forms and keeps a customer's saved addresses. Countries, regions, cities
 * and postal codes come from fixed data, and each choice narrows the next list. Saved addresses
 * are read and changed through the market's address book. Other checkout code uses the same
 * helpers, so a change to a form shows up there too.
 */
import type { SelectListItem } from '../../src/records/envelope.ts';
import type { CustomerAddress, ZipPostalCode, StateListItem } from '../../src/records/location.ts';
import { encryptJson } from '../cipher.ts';
import { countries } from '../data/countries.ts';
import { regions } from '../data/regions.ts';
import type { SavedAddress } from '../market/location/address-book.ts';
import type { Market } from '../market/market.ts';
import { translate, type LanguageId } from '../texts.ts';
import { success, type Actions } from './action.ts';

const chooseCountryText = ['Choose a country', 'Elige un país', 'اختر البلد'] as const;

/**
 * List values are text, so a chosen id comes back as text. The lookups below convert it with
 * Number before they compare.
 */
export const listItem = ({ id, name }: { id: number; name: string }): SelectListItem => ({
  Text: name,
  Value: String(id),
});
/**
 * Accepts ids as text from a request or as numbers from a saved address. Text that is not a number
 * becomes NaN, which equals no id, so the list is empty.
 */
export const regionsOf = (countryId: unknown) => regions().filter((region) => region.countryId === Number(countryId));

const otherCityText = ['Another city', 'Otra ciudad', 'مدينة أخرى'] as const;

/** The cities of a region. If the region has more cities than the list, the last entry is "Another city". */
export function citiesOf(regionId: unknown, language: LanguageId): SelectListItem[] {
  // An unknown region is no error. It has no cities and no extra entry, so the result is an empty
  // list.
  const region = regions().find(({ id }) => id === Number(regionId));
  // The extra entry has the id -1 and is added after the real cities, which keeps it last.
  const otherCityEntry = region?.hasOtherCities ? [{ id: -1, name: translate(otherCityText, language) }] : [];
  return [...(region?.cities ?? []), ...otherCityEntry].map(listItem);
}

/**
 * Code keeps the text as it is, while Id is its number. The code "01234" gets the Id 1234, so only
 * Code still has the leading zero.
 */
export const postalCodeModels = (codes: readonly string[]): ZipPostalCode[] =>
  codes.map((Code) => ({ Id: Number(Code), Code }));

/** An address together with the settings of its form, as the application expects it. */
export const addressWithForm = (
  address: SavedAddress,
  market: Market,
  language: LanguageId,
): CustomerAddress & SavedAddress => ({
  ...address,
  ...market.addressBook.formSwitches(),
  AvailableCountries: [{ Text: translate(chooseCountryText, language), Value: '0' }, ...countries.map(listItem)],
  AvailableStates: regionsOf(address.CountryId).map(listItem),
});

/**
 * A blank address for forms. The country is filled in because addressWithForm uses it to find the
 * regions to offer. Each call makes a new object, so callers can change theirs freely.
 */
export const emptyAddress = (countryId: number): SavedAddress => ({
  Id: 0,
  Tag: null,
  FirstName: null,
  LastName: null,
  Email: null,
  CountryId: countryId,
  CountryName: null,
  StateProvinceId: null,
  StateProvinceName: null,
  City: null,
  CityId: null,
  CityName: null,
  Address1: null,
  Address2: null,
  ZipPostalCode: null,
  ZipPostalCodeId: null,
  ZipPostalCodeName: null,
  PhoneNumber: null,
  FaxNumber: null,
  Company: null,
  Latitude: 0,
  Longitude: 0,
  IsServiceable: false,
});

export const location: Actions = {
  'GET Common/GetStatesByCountryId': ({ countryId }: { countryId: string }) =>
    regionsOf(countryId).map(({ id, name }): StateListItem => ({ ...listItem({ id, name }), id, name })),

  'POST Common/GetCitiesByStateId': ({ a }: { a: string }, { language }) => ({
    ...success,
    r: encryptJson(citiesOf(a, language)),
  }),

  'POST Common/GetZipPostalCodesByStateOrCityId': ({ s: cityId, a: regionId }: { s: string; a: string }) => {
    // A city id is enough by itself, so all regions are searched and the region in the request is
    // ignored. With no city id, or 0, only the given region is searched.
    const regionsToSearch = Number(cityId) ? regions() : regions().filter(({ id }) => id === Number(regionId));
    const citiesToSearch = regionsToSearch.flatMap((region) => region.cities);
    // Without a city id every city of the region stays. With region 3 and no city, the reply
    // therefore lists the postal codes of all cities in region 3.
    const cities = citiesToSearch.filter(({ id }) => !Number(cityId) || id === Number(cityId));
    const codes = cities.flatMap(({ postalCodes }) => postalCodes);
    return { ...success, r: encryptJson(postalCodeModels(codes)) };
  },

  'POST customer/Addresses': (_request, { customer, language, market }) => {
    // A visitor who isn't signed in gets an empty list instead of a refusal.
    const addresses = customer ? market.addressBook.ofCustomer(customer) : [];
    return { r: encryptJson({ Addresses: addresses.map((address) => addressWithForm(address, market, language)) }) };
  },

  'GET customer/GetAddAddress': (_request, { countryId, customer, language, market }) => {
    // For a visitor who isn't signed in this is undefined, and spreading it below adds no fields.
    const customerFields = customer && {
      FirstName: customer.firstName,
      LastName: customer.lastName,
      Email: customer.email,
      PhoneNumber: customer.phone,
    };
    // The customer's fields must come last, because the empty address sets the same fields to null
    // and would overwrite them.
    const address = { ...emptyAddress(countryId), ...customerFields };
    return { r: encryptJson({ Address: addressWithForm(address, market, language) }) };
  },

  'POST customer/PostAddAddress': ({ s }: { s: { Address: CustomerAddress } }, { language, market, member }) => ({
    r: JSON.stringify(addressWithForm(market.addressBook.add(member, s.Address), market, language)),
  }),

  'POST customer/PostEditAddress': ({ s, c }: { s: { Address: CustomerAddress }; c: number }, { market, member }) => {
    // The address to change is chosen by c. The form in s supplies the new contents.
    market.addressBook.edit(member, c, s.Address);
    return {};
  },

  'POST Customer/DeleteAddress': ({ c }: { c: string }, { market, member }) => {
    market.addressBook.remove(member, c);
    return success;
  },

  'POST Customer/SetCustomerDefaultAddress': ({ s }: { s: string }, { market, member }) => {
    market.addressBook.makeDefault(member, s);
    return {};
  },
};
