import type { CustomerAddress } from '../../../records/location.ts';
import type { AddressError } from './address-rules.ts';

type Address = CustomerAddress;
type TextFieldName = 'FirstName' | 'LastName' | 'City' | 'Address1' | 'ZipPostalCode' | 'PhoneNumber' | 'FaxNumber';

export type PickList = 'Country' | 'StateProvince' | 'City' | 'ZipPostalCode';

interface Field {
  label: string;
  placeholder: string;
  isShown(address: Address): boolean;
  /** True if a star after the field's name marks it as required. */
  isMarked(address: Address): boolean;
  /**
   * The possible errors of this field, with the keys of their messages. Only the first error that is found is shown.
   */
  errors: Partial<Record<AddressError, string>>;
}
export interface TypedField extends Field {
  text: TextFieldName;
  autocomplete: AutoFill;
  inputmode?: 'numeric';
}
export interface PickedField extends Field {
  list: PickList;
  title: string;
  chosen(address: Address): string | null;
}

const alwaysTrue = () => true;

/**
 * The fields below the place and the tag, from top to bottom. The server decides which of them are shown, and whether a
 * city or postal code is typed or picked from a list.
 */
export const addressFields: readonly (TypedField | PickedField)[] = [
  {
    text: 'FirstName',
    label: 'Address.Fields.FirstName',
    placeholder: 'Address.Fields.FirstName',
    autocomplete: 'given-name',
    isShown: (address) => address.FirstNameEnabled,
    isMarked: alwaysTrue,
    errors: { billingFirstName: 'Admin.Address.Fields.FirstName.Required' },
  },
  {
    text: 'LastName',
    label: 'Address.Fields.LastName',
    placeholder: 'Address.Fields.LastName',
    autocomplete: 'family-name',
    isShown: (address) => address.LastNameEnabled,
    isMarked: alwaysTrue,
    errors: { billingLastName: 'Admin.Address.Fields.LastName.Required' },
  },
  {
    list: 'Country',
    title: 'search.select.country',
    label: 'Address.Fields.Country',
    placeholder: 'Address.SelectCountry',
    chosen: (address) => address.CountryName,
    isShown: (address) => address.CountryEnabled,
    isMarked: alwaysTrue,
    errors: { countryRequiredError: 'Admin.Address.Fields.Country.Required' },
  },
  {
    list: 'StateProvince',
    title: 'search.select.state',
    label: 'Address.Fields.StateProvince',
    placeholder: 'Address.SelectState',
    chosen: (address) => address.StateProvinceName,
    isShown: (address) => address.StateProvinceEnabled,
    isMarked: alwaysTrue,
    errors: { stateRequiredError: 'Account.Fields.StateProvince.Required' },
  },
  {
    list: 'City',
    title: 'search.select.city',
    label: 'Address.Fields.City',
    placeholder: 'admin.address.selectcity',
    chosen: (address) => address.CityName,
    isShown: (address) => address.CityEnabled && address.CitySelectListEnabled,
    isMarked: (address) => address.CityRequired,
    errors: { cityRequiredError: 'Admin.Address.Fields.City.Required' },
  },
  {
    text: 'City',
    label: 'Address.Fields.City',
    placeholder: 'Address.Fields.City',
    autocomplete: 'address-level2',
    isShown: (address) => address.CityEnabled && !address.CitySelectListEnabled,
    isMarked: (address) => address.CityRequired,
    errors: { cityRequiredError: 'Admin.Address.Fields.City.Required' },
  },
  {
    text: 'Address1',
    label: 'Address.Fields.Address1',
    placeholder: 'Address.placeholder.Address1',
    autocomplete: 'address-line1',
    isShown: (address) => address.StreetAddressEnabled,
    isMarked: (address) => address.StreetAddressRequired,
    errors: { streetAddressRequiredError: 'Admin.Address.Fields.Address1.Required' },
  },
  {
    list: 'ZipPostalCode',
    title: 'search.select.pincode',
    label: 'Address.Fields.ZipPostalCode',
    placeholder: 'admin.address.selectzippostalcode',
    chosen: (address) => address.ZipPostalCode,
    isShown: (address) => address.ZipPostalCodeEnabled && address.ZipPostalCodeSelectListEnabled,
    isMarked: (address) => address.ZipPostalCodeRequired,
    errors: {
      zipPostalCodeRequiredError: 'Admin.Address.Fields.ZipPostalCode.Required',
      zipPostalCodeInvalid: 'Admin.Address.Fields.ZipPostalCode.Invalid',
    },
  },
  {
    text: 'ZipPostalCode',
    label: 'Address.Fields.ZipPostalCode',
    placeholder: 'Address.placeholder.ZipPostalCode',
    autocomplete: 'postal-code',
    isShown: (address) => address.ZipPostalCodeEnabled && !address.ZipPostalCodeSelectListEnabled,
    isMarked: (address) => address.ZipPostalCodeRequired,
    errors: {
      zipPostalCodeRequiredError: 'Admin.Address.Fields.ZipPostalCode.Required',
      zipPostalCodeInvalid: 'Admin.Address.Fields.ZipPostalCode.Invalid',
    },
  },
  {
    text: 'PhoneNumber',
    label: 'Address.Fields.PhoneNumber',
    placeholder: 'admin.address.fields.phonenumber.hint',
    autocomplete: 'tel-national',
    inputmode: 'numeric',
    isShown: (address) => address.PhoneEnabled,
    isMarked: alwaysTrue,
    errors: {
      PhoneNumberRequiredError: 'Admin.Address.Fields.PhoneNumber.Required',
      invalidMobileNumber: 'Admin.Address.Fields.PhoneNumber.Invalid',
    },
  },
  {
    text: 'FaxNumber',
    label: 'Address.Fields.FaxNumber',
    placeholder: 'Address.Fields.FaxNumber',
    autocomplete: 'on',
    isShown: (address) => address.FaxEnabled,
    isMarked: (address) => address.FaxRequired,
    errors: { FaxNumberRequiredError: 'Admin.Address.Fields.FaxNumber.Required' },
  },
];
