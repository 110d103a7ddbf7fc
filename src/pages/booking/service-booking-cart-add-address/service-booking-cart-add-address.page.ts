import { Component, inject, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import { AppApiService } from '../../../services/app-api.service.ts';
import { DeliveryPlace } from '../../../services/delivery-place.service.ts';
import { ServiceBookingService } from '../../../services/service-booking.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/in-front.ts';
import { Loading } from '../../../utility/loading.ts';
import { Newest } from '../../../utility/newest.ts';
import { serviceCartFlag } from '../service-cart-flag.ts';
import { beginPlace, choices, placeRules, writePlace } from './place-form.ts';

const otherwise = 'Something went wrong while edit address!!!';

/** Makes the place at which the customer was found a saved address: providers have to know where to come. */
@Component({
  selector: 'app-service-booking-cart-add-address',
  templateUrl: './service-booking-cart-add-address.page.html',
  imports: [KIT, SHARED],
})
export class ServiceBookingCartAddAddressPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly loadingStates = new Newest();
  private readonly navigation = inject(NavController);
  private readonly noteCart = serviceCartFlag();
  private readonly place = inject(DeliveryPlace);
  private readonly serviceBookingService = inject(ServiceBookingService);

  protected readonly location = this.common.stored('currentSelectedLocation');
  /** As the server sent it; it goes back whole. */
  protected readonly address = signal<CustomerAddress | undefined>(undefined);
  protected readonly loading = new Loading();
  /** Undefined while they are on their way. */
  protected readonly states = signal<SelectListItem[] | undefined>([]);

  protected readonly sender = viewChild(FormDirective);
  private readonly typed = signal(beginPlace({}, this.location));
  protected readonly form = form(
    this.typed,
    (path) =>
      placeRules(path, () => ({
        address: this.address() ?? {},
        states: this.states(),
        place: this.location?.FullAddress,
      })),
    { submission: { action: () => this.onAddressAdd() } },
  );

  constructor() {
    void this.getAddAddressModel();
  }

  protected getAddAddressModel(): Promise<void> {
    return this.loading.run(async () => {
      const { Address } = await this.common.ask(this.appApiService.getAddAddressModel(), 'r');
      this.address.set({ ...Address, AvailableCountries: choices(Address.AvailableCountries) });
      this.states.set(choices(Address.AvailableStates));
      this.typed.set(beginPlace(Address, this.location));
      const { CountryId } = this.typed();
      if (CountryId && !this.states()?.length) void this.getStatesOfSelectedCountry(CountryId);
    });
  }

  /** A country whose states can't be loaded is as good as not chosen. */
  protected async getStatesOfSelectedCountry(id: string): Promise<void> {
    this.form.StateProvinceId().value.set('');
    this.states.set(undefined);
    try {
      const request = this.common.ask(this.appApiService.getStateByCountryId(Number(id), true));
      this.states.set(choices(await this.loadingStates.ask(request)));
    } catch (failure) {
      this.form.CountryId().value.set('');
      this.common.showFailure(failure);
    }
  }

  private async onAddressAdd(): Promise<void> {
    const { common } = this;
    const Address = writePlace(this.address()!, this.typed(), this.states() ?? [], this.location);
    try {
      const request = this.serviceBookingService.ServiceBookingCardAddAddress({ Address });
      this.place.keepAddress(await common.ask(request, 'l'));
    } catch (failure) {
      return common.alertFailure(failure, { otherwise });
    }
    this.place.forgetLocation();
    this.noteCart(true);
    common.showSuccessToast(common.getLanguageResoureString('New Address added successfully !!'));
    if (!this.isInFront()) return;
    const state = { fromVendorDetail: false };
    // Nobody comes back to a form that is done.
    await this.navigation.navigateForward('service-booking-cart', { replaceUrl: true, state });
  }
}
