import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { isOnDevice } from '../../../platform/device.ts';
import type { Coordinates } from '../../../platform/position.ts';
import type { CustomerAddress, UserLocation } from '../../../records/location.ts';
import { EventsService } from '../../../services/events.service.ts';
import { CustomerPosition } from '../../../services/place/customer-position.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { PlaceFinder, choosePlaceSearch } from '../../../services/place/place-finder.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { AddressFormComponent } from './address-form.component.ts';
import { AddressForm } from './address-form.ts';
import { AddressMapComponent } from './address-map.component.ts';

/** Adds a new address or edits a saved one. Guests can't save addresses, so they only pick a place on the map. */
@Component({
  selector: 'app-add-address',
  templateUrl: './add-address.page.html',
  imports: [AddressFormComponent, AddressMapComponent, IONIC, SHARED],
  providers: [AddressForm, CustomerPosition],
})
export class AddAddressPage implements OnInit {
  /**
   * With "myAddress", a new address is only saved. With "SignUp" or "LocationPage", it also becomes the delivery
   * address.
   */
  readonly PageName = input('');
  /**
   * If true, the customer first picks the place of a new address on the map. If false, the form opens at once, with the
   * place where the customer is.
   */
  readonly Flag = input(false);
  readonly formEditAddress = input(false);
  /** The address to edit, as JSON. */
  readonly addressData = input('');
  /** If true, the customer only picks a place on the map, and the form isn't shown. */
  readonly isSkippBtn = input(false);

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly place = inject(DeliveryPlace);
  private readonly position = inject(CustomerPosition);
  private readonly values = inject(AppVariables);
  protected readonly form = inject(AddressForm);
  private readonly dismiss = pageCloser<CustomerAddress | UserLocation | boolean>();

  protected readonly showmap = signal(true);
  protected readonly isEdit = signal(false);
  protected readonly isFormLoaded = computed(() => !!this.form.customerAddress());
  protected readonly loading = new Busy();
  protected readonly saving = new Busy();
  protected readonly isResponce = this.saving.isRunning;
  protected readonly selectedLocation = signal(this.values.userLocation);
  /**
   * True if the next place from the map is only a guess. This holds for the first place, unless the customer opened the
   * map from the form.
   */
  private isNextPlaceGuess = true;
  protected readonly finder = new PlaceFinder(choosePlaceSearch(this.values.IsGoogleMapEnabled), 2);

  private readonly asksOnlyForPlace = computed(() => this.isSkippBtn() || !this.values.isLoggedIn);
  protected readonly mapButtonText = this.common.getLanguageResoureString(
    this.values.isLoggedIn ? 'Common.Enter.Complete.Address' : 'Common.Set.Location',
  );
  protected readonly titleTextLanguageString = computed(() =>
    this.isEdit() ? 'account.customeraddresses.edit' : 'Common.Enter.Complete.Address',
  );
  /** The position of the address; undefined if it has none yet. */
  protected readonly addressPosition = computed<Coordinates | undefined>(() => {
    const { Latitude, Longitude } = this.form.customerAddress() ?? {};
    const [latitude, longitude] = [Number(Latitude), Number(Longitude)];
    return latitude && longitude ? { latitude, longitude } : undefined;
  });

  ngOnInit(): void {
    if (this.formEditAddress()) {
      this.isEdit.set(true);
      this.showmap.set(false);
      this.form.fill(JSON.parse(this.addressData()) as CustomerAddress);
      return;
    }
    this.showmap.set(this.Flag());
    if (!this.asksOnlyForPlace()) void this.getAddAddressModel();
    if (!this.Flag()) void this.fetchCurrentLocation();
  }

  protected getAddAddressModel(): Promise<void> {
    return this.loading.run(async () => {
      try {
        const { Address } = await this.common.require(this.appApiService.getAddAddressModel(), 'r');
        this.form.fill({ ...Address, Tag: Address.Tag || 'Home' });
      } catch (failure) {
        if (this.isInFront()) this.common.alertFailure(failure);
      }
    });
  }

  // ---- choosing the place

  private async fetchCurrentLocation(): Promise<void> {
    const place = await this.position.currentPlace();
    if (!place) return;
    const { FullAddress: Address2, Latitude, Longitude } = place;
    const formatDegrees = (degrees: number) => (isOnDevice() ? degrees : degrees.toFixed(4));
    this.selectedLocation.set(place);
    this.form.locate({ Address2, Latitude: formatDegrees(Latitude), Longitude: formatDegrees(Longitude) });
  }

  protected usePlace(place: UserLocation | undefined): void {
    const isGuess = this.isNextPlaceGuess;
    this.isNextPlaceGuess = false;
    this.selectedLocation.set(place);
    if (!place) return;
    const { FullAddress: Address2, Latitude, Longitude } = place;
    this.form.locate({ Address2, Latitude, Longitude }, isGuess);
  }

  protected changeAddress(): void {
    this.isNextPlaceGuess = false;
    this.finder.clear();
    this.showmap.set(true);
  }

  protected async completeAddress(): Promise<void> {
    if (this.asksOnlyForPlace()) return this.finishWithPlace(this.selectedLocation());
    this.finder.clear();
    this.showmap.set(false);
  }

  private async finishWithPlace(place: UserLocation | undefined): Promise<void> {
    if (place) {
      this.place.keepLastPlace(place);
      this.place.forgetAddress();
      const { Latitude: latitude, Longitude: longitude } = place;
      if (!isOnDevice()) Object.assign(this.values, { userLocation: place, latitude, longitude });
    }
    await this.dismiss(this.values.isLoggedIn || place);
  }

  protected async goBack(): Promise<void> {
    if (this.asksOnlyForPlace()) return this.dismiss();
    if (!this.isEdit()) this.finder.clear();
    this.showmap.set(false);
  }

  protected close(): void {
    void this.dismiss();
  }

  // ---- saving

  protected save(): Promise<void> {
    return this.saving.run(async () => {
      if (!this.addressPosition()) return this.askForPlace();
      if (!this.form.validateBillingAddressInformation()) return;
      const address = this.form.customerAddress()!;
      try {
        await (this.isEdit() ? this.onSave(address) : this.onAddressAdd(address));
      } catch (failure) {
        const options = { fallbackLabel: 'Address.Edit.SomethingWentWrong' };
        if (this.isInFront()) this.common.alertFailure(failure, options);
        else this.common.showFailure(failure, options);
      }
    });
  }

  /** Opens the map, because orders can't be delivered to an address without a position. */
  private async askForPlace(): Promise<void> {
    this.common.showErrorToast(this.common.getLanguageResoureString('location.not.found'));
    this.changeAddress();
  }

  private async onAddressAdd(address: CustomerAddress): Promise<void> {
    const { common } = this;
    const { r } = await common.ask(this.appApiService.addAddressApi({ Address: address }));
    const savedAddress = parseAddress(r);
    if (savedAddress) this.place.keepFirstSaved(savedAddress);
    this.events.isAddressAvailableEvent(1);
    // If the customer closed the form before the server answered, the address is saved, but not used for deliveries.
    if (savedAddress && this.PageName() !== 'myAddress' && this.isInFront()) {
      this.place.keepAddress(savedAddress);
      this.place.forgetLastPlace();
      if (this.PageName() === 'LocationPage') this.events.publishlocationEventData(true);
    }
    await this.dismiss(savedAddress ?? true);
    common.showSuccessToast(common.getLanguageResoureString('admin.customers.customers.addresses.added'));
  }

  private async onSave(address: CustomerAddress): Promise<void> {
    const { common } = this;
    await common.ask(this.appApiService.editAddressApi({ Address: address }, address.Id));
    this.events.isAddressAvailableEvent(1);
    await this.dismiss(true);
    common.showSuccessToast(common.getLanguageResoureString('Address.Edit.Successfully'));
  }
}

function parseAddress(text: string | null | undefined): CustomerAddress | undefined {
  try {
    return text ? (JSON.parse(text) as CustomerAddress) : undefined;
  } catch {
    return undefined;
  }
}
