import { hidden, readonly, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { CustomerAddress, StateListItem, UserLocation } from '../../../records/location.ts';

const fields = {
  Tag: 'Tag',
  FirstName: 'FirstName',
  LastName: 'LastName',
  Company: 'Company',
  City: 'City',
  Address1: 'StreetAddress',
  Address2: 'StreetAddress2',
  ZipPostalCode: 'ZipPostalCode',
  PhoneNumber: 'Phone',
  FaxNumber: 'Fax',
} as const;

/** What the customer fills in; ids are those of the lists' entries, empty without a choice. */
export type PlaceForm = Record<keyof typeof fields | 'CountryId' | 'StateProvinceId', string>;

/** Begins with what is known of the place; the customer names it and says whose it is. */
export function beginPlace(address: Partial<CustomerAddress>, place?: Partial<UserLocation>): PlaceForm {
  const id = (value: unknown) => (Number(value) ? String(value) : '');
  return {
    Tag: '',
    FirstName: '',
    LastName: '',
    Company: address.Company ?? '',
    CountryId: id(address.CountryId),
    StateProvinceId: id(address.StateProvinceId),
    City: place?.City ?? '',
    Address1: '',
    Address2: place?.FullAddress ?? '',
    ZipPostalCode: place?.PostalCode ?? '',
    PhoneNumber: String(address.PhoneNumber ?? ''),
    FaxNumber: address.FaxNumber ?? '',
  };
}

/** Entries come under either pair of names; one that asks for a choice is none. */
export const choices = (entries: readonly (Partial<StateListItem> | SelectListItem)[]): SelectListItem[] =>
  entries
    .map((entry) => {
      const { id, name } = entry as Partial<StateListItem>;
      return { Text: entry.Text ?? name ?? '', Value: String(id ?? entry.Value ?? '') };
    })
    .filter(({ Value }) => Value && Value !== '0');

interface Asks {
  address: Partial<CustomerAddress>;
  /** Undefined while they are on their way. */
  states?: readonly SelectListItem[];
  /** What the map calls the place. */
  place?: string;
}

const messages: Record<keyof typeof fields, string> = {
  Tag: 'Admin.Address.Fields.Tag.Required',
  FirstName: 'Admin.Address.Fields.FirstName.Required',
  LastName: 'Admin.Address.Fields.LastName.Required',
  Company: 'account.fields.company.required',
  City: 'Admin.Address.Fields.City.Required',
  Address1: 'Admin.Address.Fields.Address1.Required',
  Address2: 'Admin.Address.Fields.Address2.Required',
  ZipPostalCode: 'Admin.Address.Fields.ZipPostalCode.Required',
  PhoneNumber: 'Admin.Address.Fields.PhoneNumber.Required',
  FaxNumber: 'Admin.Address.Fields.FaxNumber.Required',
};

/** The server says which fields there are and which of them it needs. */
export function placeRules(path: SchemaPathTree<PlaceForm>, asks: () => Asks): void {
  for (const name of Object.keys(fields) as (keyof typeof fields)[]) {
    const isOn = () => !!asks().address[`${fields[name]}Enabled`];
    const when = () => isOn() && !!asks().address[`${fields[name]}Required`];
    const message = messages[name];
    if (name !== 'Address1') hidden(path[name], { when: () => !isOn() });
    required(path[name], { when, message });
    const nothing = name === 'City' ? /^[0\s]+$/ : /^\s+$/;
    validate(path[name], ({ value }) => (when() && nothing.test(value()) ? { kind: 'required', message } : undefined));
  }
  readonly(path.Address2, { when: () => !!asks().place });
  hidden(path.CountryId, { when: () => !asks().address.CountryEnabled });
  required(path.CountryId, { message: 'Admin.Address.Fields.Country.Required' });
  hidden(path.StateProvinceId, { when: () => !asks().address.StateProvinceEnabled });
  const hasStates = () => !!asks().address.CountryEnabled && asks().states?.length !== 0;
  required(path.StateProvinceId, { when: hasStates, message: 'Account.Fields.StateProvince.Required' });

  // What nobody needs goes out as it was typed.
  const form = (name: 'PhoneNumber' | 'ZipPostalCode', right: RegExp) =>
    validate(path[name], ({ value }) => {
      const isNeeded = asks().address[`${fields[name]}Required`];
      const message = `Admin.Address.Fields.${name}.Invalid`;
      return isNeeded && value().trim() && !right.test(value()) ? { kind: 'form', message } : undefined;
    });
  form('ZipPostalCode', /^\d+$/);
  form('PhoneNumber', /^\d{10}$/);
}

/** The whole record as it goes back. */
export function writePlace(
  address: CustomerAddress,
  typed: PlaceForm,
  states: readonly SelectListItem[],
  place?: Partial<UserLocation>,
): CustomerAddress {
  const { CountryId, StateProvinceId, ...texts } = typed;
  const nameOf = (list: readonly SelectListItem[], id: string) => list.find(({ Value }) => Value === id)?.Text ?? null;
  return {
    ...address,
    ...texts,
    CountryId: CountryId || address.CountryId,
    CountryName: nameOf(address.AvailableCountries, CountryId) ?? address.CountryName,
    StateProvinceId: StateProvinceId || null,
    StateProvinceName: nameOf(states, StateProvinceId),
    Latitude: place?.Latitude ?? address.Latitude,
    Longitude: place?.Longitude ?? address.Longitude,
  };
}
