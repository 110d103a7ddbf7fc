import { Injectable, inject } from '@angular/core';
import { map, retry } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import type { ServiceBookingResult, ServiceCartOverview } from '../../../records/booking.ts';
import { BookingRecovery } from '../../../services/cart/booking-recovery.ts';
import { EventsService } from '../../../services/events.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { resultOpener } from '../../../utility/pages/result-opener.ts';
import { failureHandler, backNavigator } from '../../../utility/pages/failure-handler.ts';
import { bookingHistoryPath } from '../booking-history-path.ts';
import { cartFilledSetter } from '../service-cart-flag.ts';
import { readOutcome, readServiceCart } from '../booking-replies.ts';

/** Returns one text with all fields of a cart that matter for the booking, so that two carts can be compared. */
const toComparableText = ({ Services, ...cart }: ServiceCartOverview) =>
  JSON.stringify([
    cart.TempOrderNo,
    cart.Shifts,
    cart.CustomerAddress1,
    cart.NetAmount,
    cart.PaidAmount,
    Services.map(({ ServiceId }) => ServiceId),
  ]);

/** Books the service cart, and makes sure that it is booked only once, even if the server's answer gets lost. */
@Injectable()
export class BookingPlacement {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly goBack = backNavigator();
  private readonly isInFront = inFront();
  private readonly setCartFilled = cartFilledSetter();
  private readonly openResult = resultOpener(['/service-booking-cart', '/service-booking-payment']);
  private readonly handleFailure = failureHandler();
  private readonly recovery = inject(BookingRecovery);
  private readonly vendorService = inject(VendorService);

  private readonly placing = new Busy();
  readonly isPlacing = this.placing.isRunning;

  /**
   * Books the cart. If the cart has changed on the server, nothing is booked and `showChangedCart` is called with the
   * new cart.
   */
  placeOrder(
    cart: ServiceCartOverview,
    paymentMethod: number,
    showChangedCart: (currentCart: ServiceCartOverview) => void,
  ): Promise<void> {
    return this.placing.run(async () => {
      const { common } = this;
      try {
        const [currentCart] = await Promise.all([this.readCart(), this.recovery.rememberNewestPurchaseIds()]);
        if (!this.isInFront()) return this.recovery.forget(); // the customer has left the page: nothing is booked
        if (currentCart && toComparableText(currentCart) !== toComparableText(cart)) {
          this.recovery.forget();
          // Keep the customer's note only if it belongs to the same cart: another provider must not read it.
          const { AdditionalInformation } = currentCart.TempOrderNo === cart.TempOrderNo ? cart : currentCart;
          showChangedCart({ ...currentCart, AdditionalInformation });
          return common.showErrorToast(common.getLanguageResoureString('booking.changed'));
        }
      } catch (failure) {
        this.recovery.forget();
        return this.handleFailure(failure);
      }
      await this.book(cart, paymentMethod);
    });
  }

  private async book(cart: ServiceCartOverview, paymentMethod: number): Promise<void> {
    try {
      await this.showBooking(await this.sendBooking(cart, paymentMethod), cart);
    } catch (failure) {
      if (!isHandled(failure)) await this.handleLostAnswer(failure, cart);
    }
  }

  /** Loads the cart; undefined if there is none. A failed request is repeated up to `retries` times. */
  private readCart(retries = 0): Promise<ServiceCartOverview | undefined> {
    const request = this.vendorService.getCustomerCartOverView();
    return readServiceCart(this.common, request.pipe(retry({ count: retries, delay: 2000 })));
  }

  private async sendBooking(
    { AdditionalInformation }: ServiceCartOverview,
    paymentMethod: number,
  ): Promise<ServiceBookingResult> {
    const { common } = this;
    const request = this.vendorService.proceedToPlaceOrder(AdditionalInformation, paymentMethod);
    const requestWithErrorText = request.pipe(
      map((reply) => {
        if (reply?.Status !== LoginResult.PasswordNotSet) return reply;
        return { e: common.getLanguageResoureString('Password not set') };
      }),
    );
    return readOutcome(common, requestWithErrorText);
  }

  private async showBooking(result: Partial<ServiceBookingResult>, bookedCart: ServiceCartOverview): Promise<void> {
    this.recovery.forget();
    this.setCartFilled(false);
    await this.openResult('service-booking-success', { cart: bookedCart }, { bookingDetails: JSON.stringify(result) });
  }

  /**
   * Called when the booking request has failed. If the cart is empty now, the server has perhaps made the booking. So
   * this looks for a new booking and opens it. If the search fails, the list of bookings opens. If there is no new
   * booking, the failure is shown.
   */
  private async handleLostAnswer(failure: unknown, bookedCart: ServiceCartOverview): Promise<void> {
    const cart = await this.readCart(3).catch(() => null);
    const isCartEmpty = cart === undefined;
    if (isCartEmpty) this.setCartFilled(false);
    const BookingId = isCartEmpty ? await this.recovery.findNewPurchaseId() : 0;
    if (BookingId) return this.showBooking({ ResponseStatus: true, BookingId }, bookedCart);
    if (cart !== null) this.recovery.forget();
    if (BookingId === undefined) return this.openResult(bookingHistoryPath);
    this.common.showFailure(failure);
    if (!isCartEmpty) return;
    this.events.publishAddServiceInCartEventData(true); // tells the cart page to load again
    await this.goBack();
  }
}
