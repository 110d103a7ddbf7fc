import { Injectable, inject } from '@angular/core';
import { map, retry } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import type { ServiceBookingResult, ServiceCartOverview } from '../../../records/booking.ts';
import { BookingRecovery } from '../../../services/cart/booking-recovery.ts';
import { EventsService } from '../../../services/events.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { isAnswered } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { failureHandler, goBackIfInFront } from '../../../utility/pages/failure-handler.ts';
import { allBookings } from '../all-bookings.ts';
import { serviceCartFlag } from '../service-cart-flag.ts';
import { readOutcome, readServiceCart } from '../booking-replies.ts';

/** What the customer has to have seen. */
const facts = ({ Services, ...cart }: ServiceCartOverview) =>
  JSON.stringify([
    cart.TempOrderNo,
    cart.Shifts,
    cart.CustomerAddress1,
    cart.NetAmount,
    cart.PaidAmount,
    Services.map(({ ServiceId }) => ServiceId),
  ]);

/** Turns the service cart into a booking: once, whatever becomes of the answer. */
@Injectable()
export class BookingPlacement {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly goBack = goBackIfInFront();
  private readonly isInFront = inFront();
  private readonly noteCart = serviceCartFlag();
  private readonly open = resultOpener(['/service-booking-cart', '/service-booking-payment']);
  private readonly refuse = failureHandler();
  private readonly recovery = inject(BookingRecovery);
  private readonly vendorService = inject(VendorService);

  private readonly sending = new Busy();
  readonly isPlacing = this.sending.on;

  /** `changed` gets the cart when it is no longer the one that the customer sees: nothing is booked then. */
  placeOrder(cart: ServiceCartOverview, method: number, changed: (now: ServiceCartOverview) => void): Promise<void> {
    return this.sending.run(async () => {
      const { common } = this;
      try {
        const [now] = await Promise.all([this.read(), this.recovery.rememberNewest()]);
        if (!this.isInFront()) return this.recovery.forget(); // going back calls it off
        if (now && facts(now) !== facts(cart)) {
          this.recovery.forget();
          // What was written for one provider is for no other one to read.
          const { AdditionalInformation } = now.TempOrderNo === cart.TempOrderNo ? cart : now;
          changed({ ...now, AdditionalInformation });
          return common.showErrorToast(common.getLanguageResoureString('booking.changed'));
        }
      } catch (failure) {
        this.recovery.forget();
        return this.refuse(failure);
      }
      await this.book(cart, method);
    });
  }

  private async book(cart: ServiceCartOverview, method: number): Promise<void> {
    try {
      await this.show(await this.send(cart, method), cart);
    } catch (failure) {
      if (!isAnswered(failure)) await this.settle(failure, cart);
    }
  }

  /** Undefined when nothing is left in it. `tries`: the line may be down for a moment. */
  private read(tries = 0): Promise<ServiceCartOverview | undefined> {
    const request = this.vendorService.getCustomerCartOverView();
    return readServiceCart(this.common, request.pipe(retry({ count: tries, delay: 2000 })));
  }

  private async send({ AdditionalInformation }: ServiceCartOverview, method: number): Promise<ServiceBookingResult> {
    const { common } = this;
    const request = this.vendorService.proceedToPlaceOrder(AdditionalInformation, method);
    const explained = request.pipe(
      map((reply) => {
        if (reply?.Status !== LoginResult.PasswordNotSet) return reply;
        return { e: common.getLanguageResoureString('Password not set') };
      }),
    );
    return readOutcome(common, explained);
  }

  private async show(result: Partial<ServiceBookingResult>, booked: ServiceCartOverview): Promise<void> {
    this.recovery.forget();
    this.noteCart(false);
    await this.open('service-booking-success', { cart: booked }, { bookingDetails: JSON.stringify(result) });
  }

  /** No answer names a booking. One may have been made all the same: that empties the cart. */
  private async settle(failure: unknown, booked: ServiceCartOverview): Promise<void> {
    const cart = await this.read(3).catch(() => null);
    const isGone = cart === undefined;
    if (isGone) this.noteCart(false);
    const BookingId = isGone ? await this.recovery.findCreated() : 0;
    if (BookingId) return this.show({ ResponseStatus: true, BookingId }, booked);
    if (cart !== null) this.recovery.forget();
    if (BookingId === undefined) return this.open(allBookings);
    this.common.showFailure(failure);
    if (!isGone) return;
    this.events.publishAddServiceInCartEventData(true); // the customer may be back at the cart already
    await this.goBack();
  }
}
