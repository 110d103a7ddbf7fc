/*
 * Keeps the addresses of every customer in memory, starting from the demo data. Two maps are
 * loaded on first use: one stays as the demo data had it, and a deep copy of it takes all changes.
 * Each change starts from the live list that ofCustomer returns, whose first entry is the default
 * address. Submitted forms pass through parseForm, which cleans and checks them before anything is
 * stored, so a refused form changes nothing.
 */
import { isDeepStrictEqual } from 'node:util';
import type { AddressSwitches, CustomerAddress } from '../../../src/records/location.ts';
import { city } from '../../data/city.ts';
import { countries } from '../../data/countries.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { regions } from '../../data/regions.ts';
import { Refusal } from '../../refusal.ts';
import type { Customer, Customers } from '../account/customers.ts';
import type { Settings } from '../settings.ts';

/** An address as the server saves it, without the fields that are only for the address form or for display. */
export type SavedAddress = Omit<
  CustomerAddress,
  keyof AddressSwitches | 'AvailableCountries' | 'AvailableStates' | 'DisplayAddress' | 'FullAddress'
> & { Latitude: number; Longitude: number };

const unknownAddressText = [
  'We couldn’t find that address.',
  'No encontramos esa dirección.',
  'لم نجد هذا العنوان.',
] as const;
const incompleteAddressText = [
  'Your address isn’t complete yet. Fill in every required field.',
  'Tu dirección aún no está completa. Rellena todos los campos obligatorios.',
  'عنوانك غير مكتمل بعد. املأ كل الحقول المطلوبة.',
] as const;

const maxFieldLetters = 300;
/**
 * Missing values become an empty string, which the check for required fields in parseForm then
 * treats as not filled in.
 */
const trimText = (value: unknown) =>
  String(value ?? '')
    .trim()
    .slice(0, maxFieldLetters);
/**
 * Text that isn't a number gives NaN, which fails the comparison and so becomes 0. A latitude of
 * 91 also becomes 0, while -90 is kept.
 */
const degreesOrZero = (value: unknown, maxDegrees: number) =>
  Math.abs(Number(value)) <= maxDegrees ? Number(value) : 0;

/** The addresses of the demo data. The data contains positions; the map finds the nearest address to each. */
function demoAddresses(customers: Customers): Map<number, SavedAddress[]> {
  const region = regions().find(({ name }) => name === 'Merovan')!;
  return new Map(
    people.people.map((person) => {
      const customer = customers.byId(person.id)!;
      const addresses = ('addresses' in person ? person.addresses : undefined) ?? [];
      return [
        person.id,
        addresses.map(({ id, tag, position, note }) => {
          const address = city().address(position[0], position[1])!;
          // The city is found through the postal code of the nearest address, so each demo
          // position must lead to a postal code that this region lists.
          const listedCity = region.cities.find(({ postalCodes }) => postalCodes.includes(address.postalCode!))!;
          return {
            Id: id,
            Tag: tag,
            FirstName: customer.firstName,
            LastName: customer.lastName,
            Email: customer.email,
            CountryId: region.countryId,
            CountryName: address.country,
            StateProvinceId: region.id,
            StateProvinceName: region.name,
            City: listedCity.name,
            CityId: listedCity.id,
            CityName: listedCity.name,
            Address1: `${address.number} ${address.street}, ${note}`,
            Address2: address.text,
            ZipPostalCode: address.postalCode,
            ZipPostalCodeId: Number(address.postalCode),
            ZipPostalCodeName: address.postalCode,
            PhoneNumber: customer.phone,
            FaxNumber: null,
            Company: null,
            Latitude: address.lat,
            Longitude: address.lon,
            IsServiceable: city().isInCity(address.lat, address.lon),
          };
        }),
      ];
    }),
  );
}

export class AddressBook {
  private readonly customers: Customers;
  private readonly settings: Settings;
  /**
   * The lists that customers change. They stay undefined until ofCustomer is first called.
   */
  private addressesByCustomer?: Map<number, SavedAddress[]>;
  /**
   * The unchanged demo data. Nothing may write to it, because ofDemoData reads past addresses from
   * here.
   */
  private loadedDemoAddresses?: Map<number, SavedAddress[]>;
  private lastId = 2999; // higher than all ids of the demo data

  constructor(customers: Customers, settings: Settings) {
    this.customers = customers;
    this.settings = settings;
  }

  private get demoAddresses(): Map<number, SavedAddress[]> {
    // Customers are looked up here, at first use and not in the constructor. Later calls get the
    // same map.
    return (this.loadedDemoAddresses ??= demoAddresses(this.customers));
  }

  /** The customer's addresses. The default address comes first. */
  ofCustomer(customer: Customer): SavedAddress[] {
    // The deep copy keeps edits, which change address objects in place, away from the demo data.
    this.addressesByCustomer ??= structuredClone(this.demoAddresses);
    const addresses = this.addressesByCustomer.get(customer.id) ?? [];
    // A customer without demo addresses gets an empty list that is stored at once. Otherwise an
    // address pushed to the returned list would be lost.
    this.addressesByCustomer.set(customer.id, addresses);
    return addresses;
  }

  /** An address of the demo data, for past orders and bookings. They keep it if the customer edits or deletes it. */
  ofDemoData(id: number): SavedAddress {
    return { ...[...this.demoAddresses.values()].flat().find(({ Id }) => Id === id)! };
  }

  /**
   * Accepts the id as a number or as text, and searches only this customer's list, so the id of
   * another customer's address is refused like an unknown one.
   */
  find(customer: Customer, id: unknown): SavedAddress {
    const address = this.ofCustomer(customer).find(({ Id }) => Id === Number(id));
    if (!address) throw new Refusal(unknownAddressText);
    return address;
  }

  /**
   * Saves an address, unless the customer already has the same one: customers can send the form again if the first
   * reply is lost.
   */
  add(customer: Customer, form: Partial<CustomerAddress>): SavedAddress {
    const addresses = this.ofCustomer(customer);
    const newAddress = this.parseForm(customer, form);
    // The new address has no id yet, so it borrows the id of the one it is compared with. All
    // other fields have to be equal.
    const existing = addresses.find((one) => isDeepStrictEqual(one, { ...newAddress, Id: one.Id }));
    if (existing) return existing;
    const address = { ...newAddress, Id: ++this.lastId };
    addresses.push(address);
    return address;
  }

  /**
   * Both arguments are evaluated before Object.assign writes, so an unknown id or an incomplete
   * form leaves the address as it was. The object keeps its id and its place in the list.
   */
  edit(customer: Customer, id: unknown, form: Partial<CustomerAddress>): SavedAddress {
    return Object.assign(this.find(customer, id), this.parseForm(customer, form));
  }

  remove(customer: Customer, id: unknown): void {
    const addresses = this.ofCustomer(customer);
    // If the id is unknown, find throws before splice runs. An index of -1, which would remove the
    // last address, therefore can't occur.
    addresses.splice(addresses.indexOf(this.find(customer, id)), 1);
  }

  makeDefault(customer: Customer, id: unknown): void {
    // The address has to be fetched before it is removed, because find no longer sees it
    // afterwards.
    const address = this.find(customer, id);
    this.remove(customer, id);
    this.ofCustomer(customer).unshift(address);
  }

  /**
   * The required fields here have to match requiredValues in parseForm, which does the actual
   * check. The three switches for lists follow the same setting that decides whether parseForm
   * reads the ids of city and postal code.
   */
  formSwitches(): AddressSwitches {
    const { areCitiesListed } = this.settings;
    return {
      TagEnabled: true,
      TagRequired: true,
      FirstNameEnabled: true,
      FirstNameRequired: true,
      LastNameEnabled: true,
      LastNameRequired: true,
      CountryEnabled: true,
      StateProvinceEnabled: true,
      CityEnabled: true,
      CityRequired: true,
      CitySelectListEnabled: areCitiesListed,
      StreetAddressEnabled: true,
      StreetAddressRequired: true,
      StreetAddress2Enabled: true,
      StreetAddress2Required: true,
      ZipPostalCodeEnabled: true,
      ZipPostalCodeRequired: true,
      ZipPostalCodeSelectListEnabled: areCitiesListed,
      ZipPostalCodeFetchListBasedOnCitySelectListEnabled: areCitiesListed,
      PhoneEnabled: true,
      PhoneRequired: true,
      FaxEnabled: false,
      FaxRequired: false,
      CompanyEnabled: true,
      CompanyRequired: false,
    };
  }

  /**
   * Copies known fields one by one, so anything else in the form is dropped. Names of country and
   * region come from the server's own lists, not from the form.
   */
  private parseForm(customer: Customer, form: Partial<CustomerAddress>): Omit<SavedAddress, 'Id'> {
    const country = countries.find((one) => one.id === Number(form.CountryId));
    // The region must belong to the chosen country. If the country is unknown, no region matches,
    // and the missing region id makes the address incomplete.
    const region = regions().find((one) => one.countryId === country?.id && one.id === Number(form.StateProvinceId));
    // If customers type city and postal code, instead of choosing them from lists, the ids in the form are ignored.
    const { CityId = null, ZipPostalCodeId = null } = this.settings.areCitiesListed ? form : {};
    const hasTypedName = ({ name }: { name: string }) => name.toLowerCase() === trimText(form.City).toLowerCase();
    // A chosen id takes priority. Without one, a typed name is matched regardless of case, so the
    // saved name gets the spelling of the list.
    const listedCity = region?.cities.find((one) => (CityId ? one.id === Number(CityId) : hasTypedName(one)));
    // An id that the region doesn't have gives null, and the address is refused. A typed name that
    // isn't listed is kept as it is, without a city id.
    const cityName = listedCity?.name ?? (Number(CityId) > 0 ? null : trimText(form.City));
    // Comparing as numbers lets an id of 420 find the code "00420". An id that doesn't belong to
    // the city gives null, which is refused below.
    const postalCode = ZipPostalCodeId
      ? (listedCity?.postalCodes.find((one) => Number(one) === Number(ZipPostalCodeId)) ?? null)
      : trimText(form.ZipPostalCode);
    const [latitude, longitude] = [degreesOrZero(form.Latitude, 90), degreesOrZero(form.Longitude, 180)];
    const address = {
      Tag: trimText(form.Tag),
      FirstName: trimText(form.FirstName),
      LastName: trimText(form.LastName),
      Email: trimText(form.Email) || customer.email,
      CountryId: country?.id ?? null,
      CountryName: country?.name ?? null,
      StateProvinceId: region?.id ?? null,
      StateProvinceName: region?.name ?? null,
      City: cityName,
      CityId: listedCity?.id ?? null,
      CityName: cityName,
      Address1: trimText(form.Address1),
      Address2: trimText(form.Address2),
      ZipPostalCode: postalCode,
      ZipPostalCodeId: listedCity?.postalCodes.includes(postalCode ?? '') ? Number(postalCode) : null,
      ZipPostalCodeName: postalCode,
      PhoneNumber: trimText(form.PhoneNumber),
      FaxNumber: trimText(form.FaxNumber) || null,
      Company: trimText(form.Company) || null,
      Latitude: latitude,
      Longitude: longitude,
      IsServiceable: city().isInCity(latitude, longitude),
    };
    const { Tag, FirstName, LastName, StateProvinceId, City, Address1, Address2, ZipPostalCode, PhoneNumber } = address;
    const requiredValues = [
      Tag,
      FirstName,
      LastName,
      StateProvinceId,
      City,
      Address1,
      Address2,
      ZipPostalCode,
      PhoneNumber,
    ];
    if (!requiredValues.every(Boolean)) throw new Refusal(incompleteAddressText);
    return address;
  }
}
