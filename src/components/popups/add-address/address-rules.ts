import type { SelectListItem } from '../../../records/envelope.ts';
import type { CustomerAddress, ZipPostalCode } from '../../../records/location.ts';

/** An entry of a list to choose from. */
export interface PickEntry {
  id: string;
  name: string;
}

export const pickEntries = (items: readonly SelectListItem[]): PickEntry[] =>
  items.filter(({ Value }) => Value && Value !== '0').map(({ Text, Value }) => ({ id: Value, name: Text }));

export const codeEntries = (codes: readonly ZipPostalCode[]): PickEntry[] =>
  codes.filter(({ Id }) => Id).map(({ Code, Id }) => ({ id: String(Id), name: Code }));

/** Compares two ids, which servers send as numbers or as texts. */
export const isSameId = (one: unknown, other: unknown) => String(one) === String(other);

export const checkForRequiredValidation = (value: unknown) =>
  value !== undefined && value !== null && value !== '' && value !== 0;
export const isNumber = (value: unknown) => /^\d+$/.test(String(value));
export const isValidMobileNumber = (value: unknown) => /^\d{10}$/.test(String(value));

type Address = CustomerAddress;
type Switched = 'FirstName' | 'LastName' | 'Tag' | 'City' | 'StreetAddress' | 'StreetAddress2' | 'Phone' | 'Fax';

const isNeeded = (address: Address, field: Switched | 'ZipPostalCode') =>
  address[`${field}Enabled`] && address[`${field}Required`];
const lacks = (value: unknown) => !checkForRequiredValidation(value);
const lacksId = (value: unknown) => !Number(value);

/** All possible errors of an address, each with its check. */
const faults = {
  billingFirstName: (address) => isNeeded(address, 'FirstName') && lacks(address.FirstName),
  tagName: (address) => isNeeded(address, 'Tag') && lacks(address.Tag),
  billingLastName: (address) => isNeeded(address, 'LastName') && lacks(address.LastName),
  countryRequiredError: (address) => address.CountryEnabled && lacksId(address.CountryId),
  stateRequiredError: (address) => address.StateProvinceEnabled && lacksId(address.StateProvinceId),
  cityRequiredError: (address) => isNeeded(address, 'City') && Number(address.City ?? 0) === 0,
  streetAddressRequiredError: (address) => isNeeded(address, 'StreetAddress') && lacks(address.Address1),
  streetAddress2RequiredError: (address) => isNeeded(address, 'StreetAddress2') && lacks(address.Address2),
  zipPostalCodeRequiredError: (address) => isNeeded(address, 'ZipPostalCode') && lacks(address.ZipPostalCode),
  zipPostalCodeInvalid: (address) => isNeeded(address, 'ZipPostalCode') && !isNumber(address.ZipPostalCode),
  PhoneNumberRequiredError: (address) => isNeeded(address, 'Phone') && lacks(address.PhoneNumber),
  invalidMobileNumber: (address) => isNeeded(address, 'Phone') && !isValidMobileNumber(address.PhoneNumber),
  FaxNumberRequiredError: (address) => isNeeded(address, 'Fax') && lacks(address.FaxNumber),
} satisfies Record<string, (address: Address) => boolean>;

export type AddressFault = keyof typeof faults;

/** Finds all errors of an address, so that the customer can correct them together. */
export const addressFaults = (address: Address): AddressFault[] =>
  (Object.keys(faults) as AddressFault[]).filter((fault) => faults[fault](address));

const noCity = { City: null, CityId: null, CityName: null };
const noPostalCode = { ZipPostalCode: null, ZipPostalCodeId: null, ZipPostalCodeName: null };

/**
 * The fields to empty when another state or country is chosen. Cities and postal codes from a list belong to the old
 * state; typed ones stay.
 */
export const emptiedByState = (address: Address): Partial<Address> => ({
  ...(address.CitySelectListEnabled && noCity),
  ...(address.ZipPostalCodeSelectListEnabled && noPostalCode),
});

export const emptiedByCity = (address: Address): Partial<Address> =>
  address.ZipPostalCodeSelectListEnabled && address.ZipPostalCodeFetchListBasedOnCitySelectListEnabled
    ? noPostalCode
    : {};

/**
 * Removes the old town from the address text of the map when the customer chooses another one. Only the part that is
 * nothing but the town and its postal code goes: "460002 Talvenna", but not "Talvenna Road".
 */
export function withoutOldTown({ Address2, City, ZipPostalCode }: Address, next: Partial<Address>): Partial<Address> {
  if (!City || !Address2 || next.City === undefined || next.City === City) return {};
  const rest = (piece: string) =>
    piece
      .replace(City, '')
      .replace(ZipPostalCode ?? '', '')
      .trim();
  return { Address2: Address2.split(', ').filter(rest).join(', ') };
}

/**
 * The fields to empty when the new place on the map lies outside the old place's town: the customer then chooses the
 * town again.
 */
export function emptiedByPlace({ Address2, City }: Address, words: string | null): Partial<Address> {
  return City && Address2?.includes(City) && !words?.includes(City) ? { ...noCity, ...noPostalCode } : {};
}

/** Whether the address text of the map misses the city or the country that the form names. */
export const liesElsewhere = ({ Address2, CityName, CountryName }: Partial<Address>): boolean =>
  [CityName, CountryName].some((name) => name && !Address2?.includes(name));

/** The city or state for which the form loads postal codes; undefined until it is chosen, and where codes are typed. */
export function postalCodeQuery(address: Address | undefined): { cityId: number; stateId: number } | undefined {
  if (!address?.ZipPostalCodeEnabled || !address.ZipPostalCodeSelectListEnabled) return undefined;
  const isByCity = address.ZipPostalCodeFetchListBasedOnCitySelectListEnabled;
  const id = Number(isByCity ? address.CityId : address.StateProvinceId);
  if (!id) return undefined;
  return isByCity ? { cityId: id, stateId: 0 } : { cityId: 0, stateId: id };
}
