import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { LookingForType } from '../../common/enums.ts';
import { Popups } from '../../components/popups/popups.ts';
import type { BookingDataModel, ServiceCartOverview } from '../../records/booking.ts';
import { ServiceBookingService } from '../../services/server/service-booking.service.ts';
import { VendorService } from '../../services/server/vendor.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { hasReason } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { Today } from '../../utility/texts/today.ts';
import { withoutPastDays } from './booking-choice.ts';
import { BookingDays } from './booking-days.ts';
import { readServiceCart } from './booking-replies.ts';
import { servicePlaceReader } from './service-place.ts';

/** What the server has accepted. */
export interface AddedService {
  AddressId: number;
  Dates: readonly Date[];
  /** The server's message for the customer. */
  message?: string;
}

/** Puts services into the service cart. Create it in a page. */
export class CartFiller {
  private readonly api = inject(ServiceBookingService);
  private readonly calendars = inject(BookingDays);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly popups = inject(Popups);
  private readonly readServicePlace = servicePlaceReader();
  private readonly today = inject(Today).day;
  private readonly values = inject(AppVariables);
  private readonly vendorService = inject(VendorService);

  /**
   * Puts a service into the cart. Its days and its address then hold for the whole cart. If all days have passed, or if
   * the server refuses, for example because the provider is busy, the customer can choose others. Returns undefined if
   * the service is not in the cart in the end.
   */
  async add(booking: BookingDataModel, place = this.readServicePlace()): Promise<AddedService | undefined> {
    const { BookingTypeEnum, Dates, WeekDayIds, ...service } = withoutPastDays(booking, this.today());
    if (!Dates.length) {
      this.common.showErrorToast(this.common.getLanguageResoureString('booking.passed'));
      return this.addOnOtherDays(booking, place);
    }
    const { AddressId = 0, Latitude, Longitude } = place;
    const request = {
      PartnerId: service.ServiceProviderId!,
      SelectedDatewiseSlot: Dates.map((Date) => ({ Date })),
      BookingType: BookingTypeEnum,
      ServiceType: service.LookingForEnum,
      ServiceId: service.ServiceId,
      AddressId,
      Latitude,
      Longitude,
    };
    try {
      const result = await this.common.ask(this.api.addServiceToCart(request), 'l');
      const { bookingDataModel: model } = this.values;
      // The next service that the customer chooses from this provider is for the same days.
      if (model?.ServiceProviderId === service.ServiceProviderId)
        this.values.bookingDataModel = { ...model!, BookingTypeEnum, Dates, WeekDayIds };
      return { AddressId, Dates, message: result?.SuccessMessage };
    } catch (failure) {
      const way = await this.askAfterRefusal(failure, booking);
      if (way === 'days') return this.addOnOtherDays(booking, place);
      return way === 'address' && (await this.popups.chooseAddress()) ? this.add(booking) : undefined;
    }
  }

  /** Lets the customer choose other days, and puts the service into the cart for them. */
  async addOnOtherDays(booking: BookingDataModel, place = this.readServicePlace()): Promise<AddedService | undefined> {
    const changed = await this.calendars.chooseOthers(booking);
    return changed && this.isInFront() ? this.add(changed, place) : undefined;
  }

  /**
   * Says why the server has refused a booking, and asks whether the customer wants to choose other days or another
   * address. If the cart has services of another provider, which have to be booked first, it can be opened instead.
   * Pass the `cart` if it was just loaded.
   */
  async askAfterRefusal(
    failure: unknown,
    { LookingForEnum, ServiceProviderId }: BookingDataModel,
    cart?: ServiceCartOverview,
  ): Promise<'address' | 'days' | undefined> {
    if (!hasReason(failure)) return void this.common.showFailure(failure);
    cart ??= await readServiceCart(this.common, this.vendorService.getCustomerCartOverView()).catch(() => undefined);
    if (!this.isInFront()) return undefined;
    const button = (role: string, label: string) => ({ text: this.common.getLanguageResoureString(label), role });
    const cancel = button('cancel', 'Common.Cancel');
    const openCart = button('cart', 'appmenu.servicebooking.cart');
    const chooseDays = button('days', 'ServiceBooking.RescheduleBooking');
    const chooseAddress = button('address', 'locateplace.withoutmap.label.address');
    const isOtherCart = cart && cart.PartnerId !== ServiceProviderId;
    const isAtHome = LookingForEnum === LookingForType.OutCall;
    const buttons =
      isOtherCart || !isAtHome ? [cancel, isOtherCart ? openCart : chooseDays] : [chooseDays, chooseAddress, cancel];
    const answer = await this.dialogs.ask({ message: this.common.failureText(failure), buttons });
    if (answer === 'cart') await this.navigation.navigateForward('service-booking-cart');
    return answer === 'address' || answer === 'days' ? answer : undefined;
  }
}
