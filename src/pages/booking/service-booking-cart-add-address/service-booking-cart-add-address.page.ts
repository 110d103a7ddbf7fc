import { Component, inject, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { DependentList } from '../../../utility/lists/dependent-list.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { cartFilledSetter } from '../service-cart-flag.ts';
import { initialPlaceForm, toChoices, placeRules, toAddress } from './place-form.ts';

const fallbackLabel = 'Something went wrong while edit address!!!';

/** Saves the customer's current place as an address, because a booking needs a saved address. */
@Component({
  selector: 'app-service-booking-cart-add-address',
  templateUrl: './service-booking-cart-add-address.page.html',
  imports: [IONIC, SHARED],
})
export class ServiceBookingCartAddAddressPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly setCartFilled = cartFilledSetter();
  private readonly place = inject(DeliveryPlace);
  private readonly serviceBookingService = inject(ServiceBookingService);

  protected readonly location = this.common.stored('currentSelectedLocation');
  /** The server's record for the new address. It also contains the settings and the select lists of the form. */
  protected readonly address = signal<CustomerAddress | undefined>(undefined);
  protected readonly loading = new Loading();

  protected readonly formDirective = viewChild(FormDirective);
  private readonly formValues = signal(initialPlaceForm({}, this.location));
  protected readonly states = new DependentList({
    parentValue: () => this.formValues().CountryId,
    savedParentValue: () => this.address()?.CountryId,
    savedEntries: () => this.address()?.AvailableStates ?? [],
    load: async (id) => toChoices(await this.common.ask(this.appApiService.getStateByCountryId(Number(id), true))),
  });
  protected readonly form = form(
    this.formValues,
    (path) =>
      placeRules(path, () => ({
        address: this.address() ?? {},
        states: this.states.entries(),
        place: this.location?.FullAddress,
      })),
    { submission: { action: () => this.onAddressAdd() } },
  );

  constructor() {
    void this.getAddAddressModel();
  }

  protected getAddAddressModel(): Promise<void> {
    return this.loading.run(async () => {
      const { Address } = await this.common.require(this.appApiService.getAddAddressModel(), 'r');
      const AvailableStates = toChoices(Address.AvailableStates);
      this.address.set({ ...Address, AvailableCountries: toChoices(Address.AvailableCountries), AvailableStates });
      const initialForm = initialPlaceForm(Address, this.location);
      this.formValues.set(AvailableStates.length ? initialForm : { ...initialForm, StateProvinceId: '' });
    });
  }

  private async onAddressAdd(): Promise<void> {
    const { common } = this;
    const Address = toAddress(this.address()!, this.formValues(), this.states.entries() ?? [], this.location);
    try {
      const request = this.serviceBookingService.ServiceBookingCardAddAddress({ Address });
      const savedAddress = await common.ask(request, 'l');
      if (savedAddress) {
        this.place.keepFirstSaved(savedAddress);
        this.place.keepAddress(savedAddress);
        this.place.forgetLastPlace();
      }
    } catch (failure) {
      return common.alertFailure(failure, { fallbackLabel });
    }
    this.setCartFilled(true);
    common.showSuccessToast(common.getLanguageResoureString('New Address added successfully !!'));
    if (!this.isInFront()) return;
    const state = { fromVendorDetail: false };
    // Replaces this page in the history, so that a step back doesn't open the finished form again.
    await this.navigation.navigateForward('service-booking-cart', { replaceUrl: true, state });
  }
}
