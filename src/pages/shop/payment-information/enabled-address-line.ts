import { addressLine } from '../../../common/address-line.ts';
import type { CustomerAddress } from '../../../records/location.ts';

/**
 * Writes an address in one line, without the fields that the operator has switched off. The exception is the city: it
 * is always shown with the state or the postal code, because they make no sense without it.
 */
export function enabledAddressLine(address: CustomerAddress): string {
  const { CityEnabled, StateProvinceEnabled, ZipPostalCodeEnabled } = address;
  const showsCity = CityEnabled || StateProvinceEnabled || ZipPostalCodeEnabled;
  return addressLine({
    Address1: address.StreetAddressEnabled ? address.Address1 : null,
    Address2: address.StreetAddress2Enabled ? address.Address2 : null,
    City: showsCity ? address.City : null,
    StateProvinceName: StateProvinceEnabled ? address.StateProvinceName : null,
    ZipPostalCode: ZipPostalCodeEnabled ? address.ZipPostalCode : null,
    CountryName: address.CountryEnabled ? address.CountryName : null,
  });
}
