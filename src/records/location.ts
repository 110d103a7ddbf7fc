import type { SelectListItem } from './envelope.ts';
import type { Parts } from './parts.ts';

/** A place found by positioning, geocoding or search. */
export interface UserLocation {
  Country: string;
  State: string;
  City: string;
  CountryCode: string;
  Latitude: number;
  Longitude: number;
  PostalCode: string;
  SubAdministrativeArea: string;
  SubLocality: string;
  SubThoroughfare: string;
  Thoroughfare: string;
  DisplayAddress: string;
  FullAddress: string;
  Name: string;
  /** 0: not a saved address. */
  Id: number;
  Tag: string;
  Address2?: string;
}

/** Where the customer is served: a saved address, or with `Id` 0 a place that was found. */
export interface ServedPlace extends Partial<
  Record<'Address1' | 'Address2' | 'DisplayAddress' | 'FullAddress' | 'Tag', string | null>
> {
  Id: number;
  Latitude: number;
  Longitude: number;
}

/** An address as the geocoder names it. */
export interface GeocodedAddress {
  formatted_address: string;
  address_components: { types: string[]; long_name: string; short_name: string }[];
  geometry?: { location: { lat: number; lng: number } };
}

/** Fields of the address form that the server switches on and makes required. */
type AddressField =
  | 'Tag'
  | 'FirstName'
  | 'LastName'
  | 'City'
  | 'StreetAddress'
  | 'StreetAddress2'
  | 'ZipPostalCode'
  | 'Phone'
  | 'Fax'
  | 'Company';

export type AddressSwitches = Record<`${AddressField}Enabled` | `${AddressField}Required`, boolean> & {
  CountryEnabled: boolean;
  StateProvinceEnabled: boolean;
  CitySelectListEnabled: boolean;
  ZipPostalCodeSelectListEnabled: boolean;
  ZipPostalCodeFetchListBasedOnCitySelectListEnabled: boolean;
};

/** A saved address: its values, the switches of its form, and the form's first lists. */
export interface CustomerAddress extends AddressSwitches {
  Id: number;
  Tag: string | null;
  FirstName: string | null;
  LastName: string | null;
  Email: string | null;
  CountryId: number | string | null;
  CountryName: string | null;
  StateProvinceId: number | string | null;
  StateProvinceName: string | null;
  City: string | null;
  CityId: number | string | null;
  CityName: string | null;
  Address1: string | null;
  Address2: string | null;
  ZipPostalCode: string | null;
  ZipPostalCodeId: number | string | null;
  ZipPostalCodeName: string | null;
  PhoneNumber: number | string | null;
  FaxNumber: string | null;
  Company: string | null;
  /** The browser's position arrives as decimal text. */
  Latitude: number | string;
  Longitude: number | string;
  IsServiceable: boolean;
  AvailableCountries: SelectListItem[];
  AvailableStates: SelectListItem[];
  /** Added when the address becomes the delivery place. */
  DisplayAddress?: string;
  FullAddress?: string;
  /** HTML: what else the operator asks for. */
  FormattedCustomAddressAttributes?: string | null;
}

export const addressParts: Parts<CustomerAddress> = { AvailableCountries: [], AvailableStates: [] };

/** The addresses that a checkout offers. */
export interface CheckoutAddresses {
  ExistingAddresses: CustomerAddress[];
  NewAddress: CustomerAddress;
  ShipToSameAddress: boolean;
  ShipToSameAddressAllowed: boolean;
}

/** The general shop's checkout asks twice, and offers no new one. */
export type AddressChoice = Omit<CheckoutAddresses, 'NewAddress'>;

export const addressChoiceParts: Parts<AddressChoice> = { ExistingAddresses: [addressParts] };

export const checkoutAddressParts: Parts<CheckoutAddresses> = {
  ExistingAddresses: [addressParts],
  NewAddress: addressParts,
};

export interface ZipPostalCode {
  Id: number;
  Code: string;
}

/** A state in the reply of a country: the same entry under both pairs of names. */
export type StateListItem = SelectListItem & { id: number; name: string };

/** What the place search finds. */
export interface FoundPlace {
  display_name: string;
  lat: string;
  lon: string;
}
