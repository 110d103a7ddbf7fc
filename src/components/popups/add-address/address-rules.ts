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

/**
 * Empties city and postal code if the new place on the map is in another city: the old address text contains the city,
 * but the new one doesn't.
 */
export function fieldsEmptiedByNewPlace({ Address2, City }: Address, newAddress2: string | null): Partial<Address> {
  return City && Address2?.includes(City) && !newAddress2?.includes(City) ? { ...noCity, ...noPostalCode } : {};
}

/** Returns true if the address text from the map lacks the city or the country that is chosen in the form. */
export const isInOtherCity = ({ Address2, CityName, CountryName }: Partial<Address>): boolean =>
  [CityName, CountryName].some((name) => name && !Address2?.includes(name));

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
