/*
 * Shows the cart that the previous page passed as JSON and books it with the chosen way to pay.
 * The page itself holds only the cart and the payment method; a tap hands both to the placement,
 * which does the checking and sending. The placement and the purchase sender are provided by the
 * component, so each instance of the page has its own.
 */
import { Component, inject, linkedSignal, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { cashOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { ServiceCartOverview } from '../../../records/booking.ts';
import { PurchaseSender } from '../../../services/purchases/purchase-sender.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { BookingSummaryComponent, serviceAddress } from '../booking-summary.component.ts';
import { ShownCart } from '../shown-cart.ts';
import { BookingPlacement } from './booking-placement.ts';

addIcons({ cashOutline });

/** The last step of a booking: the way to pay, the price, and the button that books. */
@Component({
  selector: 'app-service-booking-payment',
  templateUrl: './service-booking-payment.page.html',
  imports: [BookingSummaryComponent, ChangedTermsComponent, IONIC, SHARED],
  providers: [BookingPlacement, PurchaseSender],
})
export class ServiceBookingPaymentPage {
  protected readonly placement = inject(BookingPlacement);

  private readonly state = navigationState<{ cartViewDetails?: string }>();
  /**
   * A linked signal can be written to, so a newer cart from the server can take the place of the
   * passed one. A new navigation state replaces it again.
   */
  protected readonly shownCart = new ShownCart(
    linkedSignal(() => {
      const { cartViewDetails } = this.state() ?? {};
      return cartViewDetails ? (JSON.parse(cartViewDetails) as ServiceCartOverview) : undefined;
    }),
  );
  protected readonly cart = this.shownCart.cart;
  protected readonly serviceAddress = serviceAddress;
  protected readonly paymentMethods = [{ name: 'booking.cash', value: 1 }];
  /**
   * Preselects the first method, so paymentMethods has to be declared above and must not be empty.
   */
  protected readonly paymentMethod = signal(this.paymentMethods[0].value);

  constructor() {
    // Without a cart in the navigation state, there is nothing to pay for, so the cart page opens
    // instead.
    redirectIfMissing(this.cart, 'service-booking-cart');
  }

  protected changePaymentMethod(value: number): void {
    this.paymentMethod.set(value);
  }

  protected plcaeServiceBooking(): void {
    // The method is read at the moment of the tap; a later change does not affect a booking under
    // way.
    void this.placement.placeOrder(this.shownCart, this.paymentMethod());
  }
}
