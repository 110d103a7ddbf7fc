/*
 * Takes a cart from the tap on the button to a finished booking, and makes sure that the customer
 * has seen what is booked. A tap first checks that nothing is missing, then reads the cart from
 * the server again and goes on only if the page is in front and still shows what was accepted. The
 * purchase sender then runs the request and opens the result page. After a refusal, the customer
 * can change the days or the address, or goes back if the cart is gone. Placing and changing share
 * one busy state.
 */
import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import type { ServiceBookingResult, ServiceCartOverview } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { PurchaseSender } from '../../../services/purchases/purchase-sender.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { cartFilledSetter } from '../service-cart-flag.ts';
import { readOutcome } from '../booking-replies.ts';
import type { ShownCart } from '../shown-cart.ts';

/** Books the service cart as the page shows it. */
@Injectable()
export class BookingPlacement {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly goBack = pageCloser();
  private readonly isInFront = inFront();
  private readonly setCartFilled = cartFilledSetter();
  private readonly openResult = resultOpener(['/service-booking-cart', '/service-booking-payment']);
  private readonly handleFailure = failureHandler();
  private readonly sender = inject(PurchaseSender);
  private readonly vendorService = inject(VendorService);

  private readonly placing = new Busy();
  /**
   * Follows changeCart as well as placeOrder, because both run through the same Busy.
   */
  readonly isPlacing = this.placing.isRunning;

  constructor() {
    this.sender.prepare('booking');
  }

  /** Books the cart as the page shows it. If something is missing or has changed, nothing is booked yet. */
  placeOrder(shownCart: ShownCart, paymentMethod: number): Promise<void> {
    return this.placing.run(async () => {
      if (shownCart.missing()) return this.askForMissing(shownCart);
      // Must come before the cart is read and shown again. Accepted later, the terms would already
      // be the new ones, and a change since the tap would go unnoticed.
      const isStillShown = shownCart.agreement.accept();
      try {
        // The request to book names neither the days nor the address, so the cart has to be the one on the page.
        const currentCart = await shownCart.read();
        // If the server returns no cart, the page keeps the one it shows.
        if (currentCart) shownCart.show(currentCart);
        // Nothing is booked on this path. If nothing is missing, the customer just sees the
        // changed cart and has to tap again. The await keeps a failure of askForMissing inside
        // this try; without it, the catch below would not see it.
        if (!this.isInFront() || !isStillShown()) return await this.askForMissing(shownCart);
      } catch (failure) {
        return this.handleFailure(failure);
      }
      await this.book(shownCart, paymentMethod);
    });
  }

  /** Lets the customer choose other days or another address. */
  changeCart(shownCart: ShownCart, entry: 'address' | 'days'): Promise<void> {
    return this.placing.run(() => this.change(shownCart, entry));
  }

  /**
   * Separate from changeCart, because placeOrder gets here while its own run is still going on and
   * must not start a second one inside it.
   */
  private async change(shownCart: ShownCart, entry: 'address' | 'days'): Promise<void> {
    if (await shownCart.change(entry)) this.events.publishAddServiceInCartEventData(true); // the cart page loads again
  }

  /**
   * Does nothing when the cart is complete or when another page is in front, so no dialog opens
   * over a page that the customer has moved on to.
   */
  private async askForMissing(shownCart: ShownCart): Promise<void> {
    const missing = shownCart.missing();
    if (!missing || !this.isInFront()) return;
    if (missing === 'services') return this.goBack(); // services can be added on the cart page
    await this.change(shownCart, missing);
  }

  private async book(shownCart: ShownCart, paymentMethod: number): Promise<void> {
    // Kept from before the request, so the success page gets the cart that was sent, even if the
    // page shows another one by then.
    const cart = shownCart.cart()!;
    // Filled by buy and read by show. If show runs without an answer from buy in this call, the
    // result page still gets the booking's id and a positive status, but no other details.
    let result: Partial<ServiceBookingResult> = {};
    try {
      await this.sender.send({
        describe: () => shownCart.describe(),
        isWanted: () => this.isInFront(),
        buy: async () => {
          result = await this.sendBooking(cart, paymentMethod);
          return result.BookingId;
        },
        show: (BookingId) => this.showBooking({ ...result, ResponseStatus: true, BookingId }, cart),
      });
    } catch (failure) {
      if (!isHandled(failure)) await this.handleRefusal(failure, shownCart);
    }
  }

  private async sendBooking(
    { AdditionalInformation }: ServiceCartOverview,
    paymentMethod: number,
  ): Promise<ServiceBookingResult> {
    const { common } = this;
    const request = this.vendorService.proceedToPlaceOrder(AdditionalInformation, paymentMethod);
    const requestWithErrorText = request.pipe(
      map((reply) => {
        // Only this status is turned into an error with a readable text. Other replies pass
        // unchanged, and so does an empty one, because its status is undefined.
        if (reply?.Status !== LoginResult.PasswordNotSet) return reply;
        return { e: common.getLanguageResoureString('Password not set') };
      }),
    );
    return readOutcome(common, requestWithErrorText);
  }

  private async showBooking(result: Partial<ServiceBookingResult>, bookedCart: ServiceCartOverview): Promise<void> {
    this.setCartFilled(false);
    await this.openResult('service-booking-success', { cart: bookedCart }, { bookingDetails: JSON.stringify(result) });
  }

  /** Lets the customer choose other days or another address. Without a cart, there is nothing to book any more. */
  private async handleRefusal(failure: unknown, shownCart: ShownCart): Promise<void> {
    // Tells three cases apart: a cart, null for a cart that could not be read, and undefined for
    // no cart.
    const currentCart = await shownCart.read().catch(() => null);
    if (currentCart) {
      // Shown before the question, so the customer decides with the current cart in view.
      shownCart.show(currentCart);
      const way = await shownCart.askAfterRefusal(failure);
      return way && this.change(shownCart, way);
    }
    this.common.showFailure(failure);
    // After a failed read, nobody knows whether the cart still exists, so the flag and the page
    // stay as they are.
    if (currentCart === null) return;
    this.setCartFilled(false);
    this.events.publishAddServiceInCartEventData(true); // tells the cart page to load again
    await this.goBack();
  }
}
