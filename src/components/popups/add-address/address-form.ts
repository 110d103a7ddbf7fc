import { Injectable, Injector, computed, inject, signal, type ResourceRef, resource } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { waitForList } from '../../../utility/lists/wait-for-list.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import type { TypedForm } from '../../../utility/store/stored.ts';
import { TypedForms } from '../../../utility/store/typed-forms.ts';
import type { PickListName } from './address-fields.ts';
import {
  addressErrors,
  codesToPickEntries,
  fieldsEmptiedByNewCity,
  fieldsEmptiedByNewPlace,
  fieldsEmptiedByNewState,
  isSameId,
  isElsewhere,
  toPickEntries,
  postalCodeQuery,
  withoutOldCity,
  type AddressError,
  type PickEntry,
} from './address-rules.ts';

type PlaceFields = Pick<CustomerAddress, 'Address2' | 'Latitude' | 'Longitude'>;
const noPlace = { Address2: null, Latitude: 0, Longitude: 0 };

/**
 * The address that is being edited, and the lists to choose from. The states depend on the country, the cities on the
 * state, and the postal codes on the city or the state.
 */
@Injectable()
export class AddressForm {
  private readonly api = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();
  private readonly typedForms = inject(TypedForms);
  private readonly values = inject(AppVariables);

  /** The changes since the form was opened. They are stored if the page closes before they are sent. */
  private changes: Partial<CustomerAddress> = {};
  /** The customer's address as the server sent it, with the changes made in the form. */
  private readonly editedAddress = signal<CustomerAddress | undefined>(undefined);
  /** The address text and position of the chosen place. They can be known before the form has loaded. */
  private readonly placeOnMap = signal<Partial<PlaceFields>>({});
  /**
   * True if the map, not the customer, chose the place. Such a place isn't used if the form names another city or
   * country.
   */
  private readonly isPlaceGuess = signal(false);
  /** The edited address with the chosen place; undefined until the form has loaded. */
  readonly customerAddress = computed(() => {
    const record = this.editedAddress();
    const address = record && { ...record, ...this.placeOnMap() };
    return address && this.isPlaceGuess() && isElsewhere(address, this.cityNames())
      ? { ...address, ...noPlace }
      : address;
  });
  readonly Address2 = computed(() => (this.customerAddress() ?? this.placeOnMap()).Address2);
  /** How often the customer has tried to save the address. Errors are shown only after the first attempt. */
  readonly saveAttempts = signal(0);
  readonly addressInfoErrorField = computed<AddressError[]>(() => {
    const address = this.customerAddress();
    return this.saveAttempts() && address ? addressErrors(address) : [];
  });

  private readonly states = resource({
    params: () => {
      const record = this.editedAddress();
      return record?.StateProvinceEnabled ? Number(record.CountryId) || this.values.selectedCountryId : undefined;
    },
    loader: async ({ params }) => toPickEntries(await this.common.ask(this.api.getStateByCountryId(params, true))),
  });
  private readonly citiesList = resource({
    params: () => {
      const record = this.editedAddress();
      return (record?.CityEnabled && record.CitySelectListEnabled && Number(record.StateProvinceId)) || undefined;
    },
    loader: async ({ params }) => toPickEntries(await this.loadList(this.api.GetCitiesByStateId(params))),
  });
  /** The names of the cities in the chosen state, as far as they are loaded. */
  private readonly cityNames = computed(() =>
    this.citiesList.hasValue() ? this.citiesList.value().map(({ name }) => name) : [],
  );
  private readonly zipPostalCodeList = resource({
    params: computed(() => postalCodeQuery(this.editedAddress()), {
      equal: (one, other) => one?.cityId === other?.cityId && one?.stateId === other?.stateId,
    }),
    loader: async ({ params }) =>
      codesToPickEntries(await this.loadList(this.api.GetZipPostalCodesByStateOrCityId(params))),
  });

  constructor() {
    this.typedForms.pagesClose.pipe(takeUntilDestroyed()).subscribe((event) => {
      const simpleFields = Object.entries(this.changes).filter(
        ([, value]) => value !== null && typeof value !== 'object',
      );
      this.typedForms.keep(this.getStorageKey(), Object.fromEntries(simpleFields) as TypedForm, event);
    });
  }

  private getStorageKey(): string {
    return `address ${this.editedAddress()?.Id}`;
  }

  /**
   * Loads a list. If the server refuses, its message is shown at once. After any other failure, a message is shown only
   * if the customer opens the list and loading fails again.
   */
  private loadList<T>(request: Observable<ReplyWith<T[]>>): Promise<T[]> {
    return this.common.ask(request, 'r').catch((failure: unknown) => {
      if (isRefusal(failure) && this.isInFront()) this.common.alertFailure(failure);
      throw failure;
    });
  }

  /** Fills the form with a saved address, or with the empty one that the server sends for a new address. */
  fill(address: CustomerAddress): void {
    const AvailableCountries = address.AvailableCountries.filter(({ Value }) => Value !== '0');
    const preferredIds = [address.CountryId, ...(address.Id ? [] : [this.values.selectedCountryId])];
    const country = preferredIds.map((id) => AvailableCountries.find(({ Value }) => isSameId(Value, id))).find(Boolean);
    const { AvailableStates: states, StateProvinceId } = address;
    const canKeepState = !states.length || states.some(({ Value }) => isSameId(Value, StateProvinceId));
    this.editedAddress.set({
      ...address,
      AvailableCountries,
      ...(country && { CountryId: country.Value, CountryName: country.Text }),
      ...(!canKeepState && { StateProvinceId: null, StateProvinceName: null }),
    });
    this.change(this.typedForms.take(this.getStorageKey()));
  }

  change(values: Partial<CustomerAddress>): void {
    Object.assign(this.changes, values);
    this.editedAddress.update((record) => record && { ...record, ...withoutOldCity(record, values), ...values });
  }

  /** Changes the place of the address. `isGuess` is true if the customer has not chosen the place. */
  locate(place: PlaceFields, isGuess = false): void {
    this.isPlaceGuess.set(isGuess);
    const address = this.customerAddress();
    if (address) this.change(fieldsEmptiedByNewPlace(address, place.Address2, this.cityNames()));
    this.placeOnMap.set(place);
  }

  /** Returns the entries of a list. It waits for a list that is still loading, and loads a failed one again. */
  async loadEntries(list: PickListName): Promise<PickEntry[]> {
    switch (list) {
      case 'Country':
        return toPickEntries(this.editedAddress()?.AvailableCountries ?? []);
      case 'StateProvince':
        return this.waitForEntries(this.states);
      case 'City':
        return this.waitForEntries(this.citiesList);
      case 'ZipPostalCode':
        return this.waitForEntries(this.zipPostalCodeList);
    }
  }

  private async waitForEntries(list: ResourceRef<PickEntry[] | undefined>): Promise<PickEntry[]> {
    return (await waitForList(list, this.injector)) ?? [];
  }

  pick(list: PickListName, { id, name }: PickEntry): void {
    const record = this.editedAddress()!;
    switch (list) {
      case 'Country': {
        const noState = { StateProvinceId: null, StateProvinceName: null, AvailableStates: [] };
        return this.change({ CountryId: id, CountryName: name, ...noState, ...fieldsEmptiedByNewState(record) });
      }
      case 'StateProvince':
        return this.change({ StateProvinceId: id, StateProvinceName: name, ...fieldsEmptiedByNewState(record) });
      case 'City':
        return this.change({ City: name, CityId: id, CityName: name, ...fieldsEmptiedByNewCity(record) });
      case 'ZipPostalCode':
        return this.change({ ZipPostalCode: name, ZipPostalCodeId: id, ZipPostalCodeName: name });
    }
  }

  /** Shows all errors of the form, and returns true if there are none. */
  validateBillingAddressInformation(): boolean {
    if (!this.customerAddress()) return false;
    this.saveAttempts.update((count) => count + 1);
    return !this.addressInfoErrorField().length;
  }
}
