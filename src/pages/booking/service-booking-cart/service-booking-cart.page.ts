import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import { ApiResultStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { Terms } from '../../../components/widgets/agreement/agreement.ts';
import type { ServiceCartOverview } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { BookingSummaryComponent, serviceAddress } from '../booking-summary.component.ts';
import { cartFilledSetter } from '../service-cart-flag.ts';
import { ShownCart } from '../shown-cart.ts';
import { CartAttachmentsComponent } from './cart-attachments.component.ts';
import { InputDiscriptionComponent } from './input-discription.component.ts';

addIcons({ arrowForward });

@Component({
  selector: 'app-service-booking-cart',
  templateUrl: './service-booking-cart.page.html',
  styleUrl: './service-booking-cart.page.css',
  imports: [
    BookingSummaryComponent,
    CartAttachmentsComponent,
    ChangedTermsComponent,
    InputDiscriptionComponent,
    IONIC,
    SHARED,
  ],
})
export class ServiceShoppingCartPage {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly setCartFilled = cartFilledSetter();
  private readonly vendorService = inject(VendorService);

  protected readonly shownCart = new ShownCart(signal(undefined));
  protected readonly cart = this.shownCart.cart;
  protected readonly loading = new Loading();
  /** The customer's note, typed now or on an earlier visit, and the `TempOrderNo` of the cart to which it belongs. */
  private readonly writtenNote = signal(this.common.stored('bookingNote'));
  protected readonly note = computed(() => {
    const [cart, note] = [this.cart(), this.writtenNote()];
    return note && note.cart === cart?.TempOrderNo ? note.text : cart?.AdditionalInformation;
  });
  protected readonly clearing = new Busy();
  protected readonly completing = new Busy();

  protected readonly serviceAddress = serviceAddress;

  constructor() {
    const events = inject(EventsService);
    const serviceAdded = events.getAddServiceInCartEventObservable().pipe(takeUntilDestroyed());
    serviceAdded.subscribe(() => void this.getCartOverview({}));
    const noteTyped = events.getAddAddtionalInfoCartEventObservable().pipe(takeUntilDestroyed());
    noteTyped.subscribe((text) => this.keepNote(text));
  }

  /** Loads the cart on every visit, because it can be changed on other pages and devices. */
  ionViewWillEnter(): void {
    void this.getCartOverview();
  }

  private keepNote(text: string): void {
    const note = { cart: this.cart()!.TempOrderNo, text };
    this.writtenNote.set(note);
    this.common.keep('bookingNote', note);
  }

  protected getCartOverview(termsBefore?: Terms): Promise<void> {
    return this.loading.refresh(() => this.shownCart.refresh(termsBefore));
  }

  protected async ServicesModal(cart: ServiceCartOverview): Promise<void> {
    const modalPage = loadNow(
      async () =>
        (await import('../service-booking-cart-add-services/service-booking-cart-add-services.page.ts'))
          .ServiceBookingCartAdditionalServicesPage,
    );
    const modalInputs = {
      partnerId: cart.PartnerId,
      isInCall: cart.IsInCall,
      tempOrderNo: cart.TempOrderNo,
      alreadyAddedServiceIds: cart.Services.map(({ ServiceId }) => ServiceId),
    };
    await this.dialogs.open(modalPage, modalInputs, { cssClass: 'sheet' });
  }

  protected clearCartOfCustomer(): Promise<void> {
    return this.clearing.run(async () => {
      try {
        const request = this.vendorService.clearServiceBookingCart();
        await this.common.askByStatus(request, (status) => status === ApiResultStatus.Success);
      } catch (failure) {
        return this.common.showFailure(failure);
      }
      this.cart.set(undefined);
      this.setCartFilled(false);
      await this.loading.run(() => this.shownCart.refresh());
    });
  }

  protected goToServices(): void {
    void this.navigation.navigateRoot('/app/tabs/servicehome');
  }

  protected changeDays(): Promise<void> {
    return this.completing.run(() => this.shownCart.change('days'));
  }

  /** Opens the payment page. If something is missing in the cart, the customer can choose it first. */
  protected goToServicePayment(cart: ServiceCartOverview): Promise<void> {
    return this.completing.run(async () => {
      const missing = this.shownCart.missing();
      if (missing === 'services') return this.ServicesModal(cart);
      if (missing) return this.shownCart.change(missing);
      this.shownCart.agreement.accept();
      const state = { cartViewDetails: JSON.stringify({ ...cart, AdditionalInformation: this.note() }) };
      return this.navigation.navigateForward('service-booking-payment', { state });
    });
  }
}
