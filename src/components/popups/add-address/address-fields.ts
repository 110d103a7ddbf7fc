/*
 * Describes the inputs and pick lists of the address form as data, so that the form component can
 * draw them in one loop instead of knowing each field. The component filters the entries with
 * `isShown` and looks up the errors found by `address-rules.ts` in `errors`. City and postal code
 * have two entries, a list and a text input, and their conditions exclude each other. The
 * functions read only the address passed to them, so they can run again after every change.
 */
import type { CustomerAddress } from '../../../records/location.ts';
import type { AddressError } from './address-rules.ts';

type Address = CustomerAddress;
/**
 * These names are also keys of the address, because `changeText` passes them on as the property to
 * write. The server's flags can be named differently: `Address1` depends on
 * `StreetAddressEnabled`.
 */
type TextFieldName = 'FirstName' | 'LastName' | 'City' | 'Address1' | 'ZipPostalCode' | 'PhoneNumber' | 'FaxNumber';

/**
 * `AddressForm` switches on these names in `loadEntries` and in `pick`, so a new name needs a case
 * in both.
 */
export type PickListName = 'Country' | 'StateProvince' | 'City' | 'ZipPostalCode';

interface Field {
  label: string;
  placeholder: string;
  isShown(address: Address): boolean;
  /** True if the name of the field is followed by a star, which marks required fields. */
  hasStar(address: Address): boolean;
  /**
   * The possible errors of this field, with the keys of their messages. Only the first error that is found is shown.
   */
  errors: Partial<Record<AddressError, string>>;
}
export interface TextField extends Field {
  fieldName: TextFieldName;
  autocomplete: AutoFill;
  inputmode?: 'numeric';
}
export interface PickListField extends Field {
  list: PickListName;
  /**
   * A resource key, which the form component resolves before it opens the popup.
   */
  title: string;
  /**
   * Reads the name stored in the address, not the id. Whatever changes the id must therefore
   * change the name too, as `AddressForm.pick` does.
   */
  getChosenEntryName(address: Address): string | null;
}

const alwaysTrue = () => true;

/**
 * The text fields and lists of the address form, from top to bottom. The server decides which of them are shown, and
 * whether a city or postal code is typed or picked from a list.
 */
export const addressFields: readonly (TextField | PickListField)[] = [
  {
    fieldName: 'FirstName',
    label: 'Address.Fields.FirstName',
    placeholder: 'Address.Fields.FirstName',
    autocomplete: 'given-name',
    // The check for `billingFirstName` needs the same flag, so a field that is hidden can't keep
    // the customer from saving.
    isShown: (address) => address.FirstNameEnabled,
    hasStar: alwaysTrue,
    errors: { billingFirstName: 'Admin.Address.Fields.FirstName.Required' },
  },
  {
    fieldName: 'LastName',
    label: 'Address.Fields.LastName',
    placeholder: 'Address.Fields.LastName',
    autocomplete: 'family-name',
    isShown: (address) => address.LastNameEnabled,
    hasStar: alwaysTrue,
    errors: { billingLastName: 'Admin.Address.Fields.LastName.Required' },
  },
  {
    list: 'Country',
    title: 'search.select.country',
    label: 'Address.Fields.Country',
    placeholder: 'Address.SelectCountry',
    // `AddressForm.fill` sets this name with the id when it preselects a country.
    getChosenEntryName: (address) => address.CountryName,
    isShown: (address) => address.CountryEnabled,
    hasStar: alwaysTrue,
    errors: { countryRequiredError: 'Admin.Address.Fields.Country.Required' },
  },
  {
    list: 'StateProvince',
    title: 'search.select.state',
    label: 'Address.Fields.StateProvince',
    placeholder: 'Address.SelectState',
    getChosenEntryName: (address) => address.StateProvinceName,
    isShown: (address) => address.StateProvinceEnabled,
    hasStar: alwaysTrue,
    errors: { stateRequiredError: 'Account.Fields.StateProvince.Required' },
  },
  {
    list: 'City',
    title: 'search.select.city',
    label: 'Address.Fields.City',
    placeholder: 'admin.address.selectcity',
    // Picking a city writes its name to both `City` and `CityName`. The list shows `CityName`,
    // while the check for a missing city reads `City`.
    getChosenEntryName: (address) => address.CityName,
    isShown: (address) => address.CityEnabled && address.CitySelectListEnabled,
    hasStar: (address) => address.CityRequired,
    errors: { cityRequiredError: 'Admin.Address.Fields.City.Required' },
  },
  {
    fieldName: 'City',
    label: 'Address.Fields.City',
    placeholder: 'Address.Fields.City',
    autocomplete: 'address-level2',
    // The exact opposite of the list above: if `CityEnabled` is true, one of the two is shown,
    // otherwise neither. Both can thus carry the same error without showing it twice.
    isShown: (address) => address.CityEnabled && !address.CitySelectListEnabled,
    hasStar: (address) => address.CityRequired,
    errors: { cityRequiredError: 'Admin.Address.Fields.City.Required' },
  },
  {
    fieldName: 'Address1',
    label: 'Address.Fields.Address1',
    placeholder: 'Address.placeholder.Address1',
    autocomplete: 'address-line1',
    isShown: (address) => address.StreetAddressEnabled,
    hasStar: (address) => address.StreetAddressRequired,
    errors: { streetAddressRequiredError: 'Admin.Address.Fields.Address1.Required' },
  },
  {
    list: 'ZipPostalCode',
    title: 'search.select.pincode',
    label: 'Address.Fields.ZipPostalCode',
    placeholder: 'admin.address.selectzippostalcode',
    getChosenEntryName: (address) => address.ZipPostalCode,
    isShown: (address) => address.ZipPostalCodeEnabled && address.ZipPostalCodeSelectListEnabled,
    // The order of the errors below matters. An empty code is both missing and invalid, since it
    // has no digits, and the first match wins, so the customer reads that the code is required.
    // "46000A" is only invalid.
    hasStar: (address) => address.ZipPostalCodeRequired,
    errors: {
      zipPostalCodeRequiredError: 'Admin.Address.Fields.ZipPostalCode.Required',
      zipPostalCodeInvalid: 'Admin.Address.Fields.ZipPostalCode.Invalid',
    },
  },
  {
    fieldName: 'ZipPostalCode',
    label: 'Address.Fields.ZipPostalCode',
    placeholder: 'Address.placeholder.ZipPostalCode',
    autocomplete: 'postal-code',
    isShown: (address) => address.ZipPostalCodeEnabled && !address.ZipPostalCodeSelectListEnabled,
    hasStar: (address) => address.ZipPostalCodeRequired,
    errors: {
      zipPostalCodeRequiredError: 'Admin.Address.Fields.ZipPostalCode.Required',
      zipPostalCodeInvalid: 'Admin.Address.Fields.ZipPostalCode.Invalid',
    },
  },
  {
    fieldName: 'PhoneNumber',
    label: 'Address.Fields.PhoneNumber',
    placeholder: 'admin.address.fields.phonenumber.hint',
    autocomplete: 'tel-national',
    inputmode: 'numeric',
    // An empty number causes both errors below, and the first one is shown. "123456789" has nine
    // digits instead of ten and causes only the second.
    isShown: (address) => address.PhoneEnabled,
    hasStar: alwaysTrue,
    errors: {
      PhoneNumberRequiredError: 'Admin.Address.Fields.PhoneNumber.Required',
      invalidMobileNumber: 'Admin.Address.Fields.PhoneNumber.Invalid',
    },
  },
  {
    fieldName: 'FaxNumber',
    label: 'Address.Fields.FaxNumber',
    placeholder: 'Address.Fields.FaxNumber',
    autocomplete: 'on',
    isShown: (address) => address.FaxEnabled,
    hasStar: (address) => address.FaxRequired,
    errors: { FaxNumberRequiredError: 'Admin.Address.Fields.FaxNumber.Required' },
  },
];
