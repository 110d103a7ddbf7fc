import { hidden, readonly, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { CustomerAddress, StateListItem, UserLocation } from '../../../records/location.ts';

/**
 * The form's text fields, and their names in the server's settings. For example, the setting `StreetAddressRequired`
 * belongs to the field `Address1`.
 */
const settingNames = {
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

/** What the customer types or chooses. Country and state are ids from their lists, empty if nothing is chosen. */
export type PlaceForm = Record<keyof typeof settingNames | 'CountryId' | 'StateProvinceId', string>;

export function initialPlaceForm(address: Partial<CustomerAddress>, place?: Partial<UserLocation>): PlaceForm {
  const idText = (value: unknown) => (Number(value) ? String(value) : '');
  return {
    Tag: '',
    FirstName: '',
    LastName: '',
    Company: address.Company ?? '',
    CountryId: idText(address.CountryId),
    StateProvinceId: idText(address.StateProvinceId),
    City: place?.City ?? '',
    Address1: '',
    Address2: place?.FullAddress ?? '',
    ZipPostalCode: place?.PostalCode ?? '',
    PhoneNumber: String(address.PhoneNumber ?? ''),
    FaxNumber: address.FaxNumber ?? '',
  };
}

/**
 * Converts the entries of a select list to `Text` and `Value`: some servers send `name` and `id` instead. Entries
 * without a value or with the value 0, such as "Choose", are left out.
 */
export const toChoices = (entries: readonly (Partial<StateListItem> | SelectListItem)[]): SelectListItem[] =>
  entries
    .map((entry) => {
      const { id, name } = entry as Partial<StateListItem>;
      return { Text: entry.Text ?? name ?? '', Value: String(id ?? entry.Value ?? '') };
    })
    .filter(({ Value }) => Value && Value !== '0');

interface FormSettings {
  address: Partial<CustomerAddress>;
  /** The states of the chosen country; undefined while they are loading, or if loading has failed. */
  states?: readonly SelectListItem[];
  /** The full address of the customer's current place. The form shows it in `Address2`, where it can't be changed. */
  place?: string;
}

const requiredMessages: Record<keyof typeof settingNames, string> = {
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

/**
 * The server's settings decide which fields are shown and which texts are required. Only `Address1` is always shown.
 */
export function placeRules(path: SchemaPathTree<PlaceForm>, settings: () => FormSettings): void {
  for (const name of Object.keys(settingNames) as (keyof typeof settingNames)[]) {
    const isShown = () => !!settings().address[`${settingNames[name]}Enabled`];
    const isRequired = () => isShown() && !!settings().address[`${settingNames[name]}Required`];
    const message = requiredMessages[name];
    if (name !== 'Address1') hidden(path[name], { when: () => !isShown() });
    required(path[name], { when: isRequired, message });
    const blankPattern = name === 'City' ? /^[0\s]+$/ : /^\s+$/;
    validate(path[name], ({ value }) =>
      isRequired() && blankPattern.test(value()) ? { kind: 'required', message } : undefined,
    );
  }
  readonly(path.Address2, { when: () => !!settings().place });
  hidden(path.CountryId, { when: () => !settings().address.CountryEnabled });
  required(path.CountryId, { message: 'Admin.Address.Fields.Country.Required' });
  hidden(path.StateProvinceId, { when: () => !settings().address.StateProvinceEnabled });
  const isStateRequired = () => !!settings().address.CountryEnabled && settings().states?.length !== 0;
  required(path.StateProvinceId, { when: isStateRequired, message: 'Account.Fields.StateProvince.Required' });

  const checkFormat = (name: 'PhoneNumber' | 'ZipPostalCode', format: RegExp) =>
    validate(path[name], ({ value }) => {
      const isRequired = settings().address[`${settingNames[name]}Required`];
      const message = `Admin.Address.Fields.${name}.Invalid`;
      return isRequired && value().trim() && !format.test(value()) ? { kind: 'form', message } : undefined;
    });
  checkFormat('ZipPostalCode', /^\d+$/);
  checkFormat('PhoneNumber', /^\d{10}$/);
}

export function toAddress(
  address: CustomerAddress,
  form: PlaceForm,
  states: readonly SelectListItem[],
  place?: Partial<UserLocation>,
): CustomerAddress {
  const { CountryId, StateProvinceId, ...texts } = form;
  const nameOf = (list: readonly SelectListItem[], id: string) => list.find(({ Value }) => Value === id)?.Text ?? null;
  return {
    ...address,
    ...texts,
    CountryId: CountryId || address.CountryId,
    CountryName: nameOf(address.AvailableCountries, CountryId) ?? address.CountryName,
    // If the operator doesn't ask for the state, the address keeps the one that the server has sent.
    ...(address.StateProvinceEnabled && {
      StateProvinceId: StateProvinceId || null,
      StateProvinceName: nameOf(states, StateProvinceId),
    }),
    Latitude: place?.Latitude ?? address.Latitude,
    Longitude: place?.Longitude ?? address.Longitude,
  };
}
