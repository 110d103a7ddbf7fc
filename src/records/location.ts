import type { SelectListItem } from './envelope.ts';
import type { FieldsToFill } from './fields-to-fill.ts';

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
  /** Always 0, because only saved addresses have an id. */
  Id: number;
  Tag: string;
  Address2?: string;
}

/** The place of delivery: a saved address, or any other place, which has the `Id` 0. */
export interface DeliveryDestination extends Partial<
  Record<'Address1' | 'Address2' | 'DisplayAddress' | 'FullAddress' | 'Tag', string | null>
> {
  Id: number;
  Latitude: number;
  Longitude: number;
}

export interface GeocodedAddress {
  formatted_address: string;
  address_components: { types: string[]; long_name: string; short_name: string }[];
  geometry?: { location: { lat: number; lng: number } };
}

/** Fields of the address form. For each, the server decides whether the form shows it and whether it is required. */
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

/** A saved address: its values, the settings of its form, and the countries and states to choose from. */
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
  Latitude: number | string;
  Longitude: number | string;
  IsServiceable: boolean;
  AvailableCountries: SelectListItem[];
  AvailableStates: SelectListItem[];
  /** A short name, added by the application when the address becomes the place of delivery. */
  DisplayAddress?: string;
  FullAddress?: string;
  /** The values of the fields that the operator has added to the address form, as HTML. */
  FormattedCustomAddressAttributes?: string | null;
}

export const addressFieldsToFill: FieldsToFill<CustomerAddress> = { AvailableCountries: [], AvailableStates: [] };

export interface CheckoutAddresses {
  ExistingAddresses: CustomerAddress[];
  NewAddress: CustomerAddress;
  ShipToSameAddress: boolean;
  ShipToSameAddressAllowed: boolean;
}

/** The addresses to choose from in the general shop, which has no form for a new one. */
export type AddressChoice = Omit<CheckoutAddresses, 'NewAddress'>;

export const addressChoiceFieldsToFill: FieldsToFill<AddressChoice> = { ExistingAddresses: [addressFieldsToFill] };

export const checkoutAddressFieldsToFill: FieldsToFill<CheckoutAddresses> = {
  ExistingAddresses: [addressFieldsToFill],
  NewAddress: addressFieldsToFill,
};

export interface ZipPostalCode {
  Id: number;
  Code: string;
}

/** A state of a country, to choose from a list. The server sends its id and name twice, under different field names. */
export type StateListItem = SelectListItem & { id: number; name: string };

export interface FoundPlace {
  display_name: string;
  lat: string;
  lon: string;
}
