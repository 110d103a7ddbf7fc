import type { SelectListItem } from '../../../records/envelope.ts';
import type { CustomerAddress, ZipPostalCode } from '../../../records/location.ts';

export interface PickEntry {
  id: string;
  name: string;
}

export const toPickEntries = (items: readonly SelectListItem[]): PickEntry[] =>
  items.filter(({ Value }) => Value && Value !== '0').map(({ Text, Value }) => ({ id: Value, name: Text }));

export const codesToPickEntries = (codes: readonly ZipPostalCode[]): PickEntry[] =>
  codes.filter(({ Id }) => Id).map(({ Code, Id }) => ({ id: String(Id), name: Code }));

/** Compares two ids, which servers send as numbers or as texts. */
export const isSameId = (one: unknown, other: unknown) => String(one) === String(other);

export const checkForRequiredValidation = (value: unknown) =>
  value !== undefined && value !== null && value !== '' && value !== 0;
export const isNumber = (value: unknown) => /^\d+$/.test(String(value));
export const isValidMobileNumber = (value: unknown) => /^\d{10}$/.test(String(value));

type Address = CustomerAddress;
type ConfigurableField =
  'FirstName' | 'LastName' | 'Tag' | 'City' | 'StreetAddress' | 'StreetAddress2' | 'ZipPostalCode' | 'Phone' | 'Fax';

const isRequired = (address: Address, field: ConfigurableField) =>
  address[`${field}Enabled`] && address[`${field}Required`];
const isMissing = (value: unknown) => !checkForRequiredValidation(value);
const isIdMissing = (value: unknown) => !Number(value);

const errorChecks = {
  billingFirstName: (address) => isRequired(address, 'FirstName') && isMissing(address.FirstName),
  tagName: (address) => isRequired(address, 'Tag') && isMissing(address.Tag),
  billingLastName: (address) => isRequired(address, 'LastName') && isMissing(address.LastName),
  countryRequiredError: (address) => address.CountryEnabled && isIdMissing(address.CountryId),
  stateRequiredError: (address) => address.StateProvinceEnabled && isIdMissing(address.StateProvinceId),
  cityRequiredError: (address) => isRequired(address, 'City') && Number(address.City ?? 0) === 0,
  streetAddressRequiredError: (address) => isRequired(address, 'StreetAddress') && isMissing(address.Address1),
  streetAddress2RequiredError: (address) => isRequired(address, 'StreetAddress2') && isMissing(address.Address2),
  zipPostalCodeRequiredError: (address) => isRequired(address, 'ZipPostalCode') && isMissing(address.ZipPostalCode),
  zipPostalCodeInvalid: (address) => isRequired(address, 'ZipPostalCode') && !isNumber(address.ZipPostalCode),
  PhoneNumberRequiredError: (address) => isRequired(address, 'Phone') && isMissing(address.PhoneNumber),
  invalidMobileNumber: (address) => isRequired(address, 'Phone') && !isValidMobileNumber(address.PhoneNumber),
  FaxNumberRequiredError: (address) => isRequired(address, 'Fax') && isMissing(address.FaxNumber),
} satisfies Record<string, (address: Address) => boolean>;

export type AddressError = keyof typeof errorChecks;

export const addressErrors = (address: Address): AddressError[] =>
  (Object.keys(errorChecks) as AddressError[]).filter((error) => errorChecks[error](address));

const noCity = { City: null, CityId: null, CityName: null };
const noPostalCode = { ZipPostalCode: null, ZipPostalCodeId: null, ZipPostalCodeName: null };

/**
 * The fields to empty when another state or country is chosen. Cities and postal codes that were chosen from a list
 * belong to the old state. Typed ones are kept.
 */
export const fieldsEmptiedByNewState = (address: Address): Partial<Address> => ({
  ...(address.CitySelectListEnabled && noCity),
  ...(address.ZipPostalCodeSelectListEnabled && noPostalCode),
});

export const fieldsEmptiedByNewCity = (address: Address): Partial<Address> =>
  address.ZipPostalCodeSelectListEnabled && address.ZipPostalCodeFetchListBasedOnCitySelectListEnabled
    ? noPostalCode
    : {};

/**
 * Removes the old city from `Address2`, the address text from the map, when the customer changes the city. Only parts
 * that contain nothing but the city and its postal code are removed: "460002 Talvenna", but not "Talvenna Road".
 */
export function withoutOldCity(
  { Address2, City, ZipPostalCode }: Address,
  changes: Partial<Address>,
): Partial<Address> {
  if (!City || !Address2 || changes.City === undefined || changes.City === City) return {};
  const textWithoutCity = (piece: string) =>
    piece
      .replace(City, '')
      .replace(ZipPostalCode ?? '', '')
      .trim();
  return { Address2: Address2.split(', ').filter(textWithoutCity).join(', ') };
}

const hasText = (text: string, part: string) => text.toLowerCase().includes(part.toLowerCase());

/**
 * Returns true if an address text from the map names another entry of the list than the chosen one. Maps and operators
 * can write the same city or country differently ("España", "Spain"), so a missing name alone proves nothing. A part such
 * as "460002 Talvenna" names a city, "Talvenna Road" doesn't.
 */
function namesOtherEntry(text: string, chosenName: string, names: readonly string[]): boolean {
  if (hasText(text, chosenName)) return false;
  const parts = text.split(/[,،]/).map((part) =>
    part
      .replace(/\S*\d\S*/g, '')
      .trim()
      .toLowerCase(),
  );
  return names.some((name) => parts.includes(name.toLowerCase()));
}

/** Returns true if the text contains a postal code, but not the chosen one. */
const hasOtherPostalCode = (text: string, code: string) =>
  !text.includes(code) && text.split(/[\s,.،]+/).some((word) => isNumber(word) && word.length === code.length);

/**
 * Returns true if an address text from the map is in another city than the chosen one. The list has only the cities of
 * the chosen state. Cities of other states have other postal codes.
 */
function isInOtherCity(text: string, { City, ZipPostalCode }: Address, cityNames: readonly string[]): boolean {
  if (!City || hasText(text, City)) return false;
  return namesOtherEntry(text, City, cityNames) || (!!ZipPostalCode && hasOtherPostalCode(text, ZipPostalCode));
}

/** Empties city and postal code if the customer moves the address from the chosen city to another one on the map. */
export function fieldsEmptiedByNewPlace(
  address: Address,
  newAddress2: string | null,
  cityNames: readonly string[],
): Partial<Address> {
  const wasInCity = !!address.City && hasText(address.Address2 ?? '', address.City);
  return wasInCity && isInOtherCity(newAddress2 ?? '', address, cityNames) ? { ...noCity, ...noPostalCode } : {};
}

/** Returns true if the place from the map is in another city or country than the form says. */
export function isElsewhere(address: Address, cityNames: readonly string[]): boolean {
  const { Address2, AvailableCountries, CountryName } = address;
  const countryNames = AvailableCountries.map(({ Text }) => Text);
  return (
    !!Address2 &&
    (isInOtherCity(Address2, address, cityNames) ||
      (!!CountryName && namesOtherEntry(Address2, CountryName, countryNames)))
  );
}

/**
 * The city or state whose postal codes the form loads; the other id is 0. Undefined if none is chosen yet, or if there
 * is no list of postal codes to choose from.
 */
export function postalCodeQuery(address: Address | undefined): { cityId: number; stateId: number } | undefined {
  if (!address?.ZipPostalCodeEnabled || !address.ZipPostalCodeSelectListEnabled) return undefined;
  const isByCity = address.ZipPostalCodeFetchListBasedOnCitySelectListEnabled;
  const id = Number(isByCity ? address.CityId : address.StateProvinceId);
  if (!id) return undefined;
  return isByCity ? { cityId: id, stateId: 0 } : { cityId: 0, stateId: id };
}
