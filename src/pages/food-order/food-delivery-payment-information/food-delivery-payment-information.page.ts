/*
 * Puts together the checkout page and starts its loading. The delivery choice arrives with the
 * navigation, goes into `Checkout`, and then the loader fetches the order. The page provides
 * `Checkout` and its helpers itself, so its cards share one state that lives as long as the page.
 * `PaymentChoices` is an alias for that same `Checkout`, so the general payment widgets change the
 * state that the food cards read. Coupon requests go through `FoodCouponRequests` for the same
 * reason.
 */
import { Component, computed, inject, type OnInit } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, bicycleOutline, callOutline, homeOutline, mailOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { SHARED } from '../../../components/shared.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { CouponCardComponent } from '../../../components/widgets/payment/coupon-card.component.ts';
import { CouponRequests } from '../../../components/widgets/payment/coupon-requests.ts';
import { PaymentChoices } from '../../../components/widgets/payment/payment-choices.ts';
import { PaymentMethodsComponent } from '../../../components/widgets/payment/payment-methods.component.ts';
import { PaymentPlaceholderComponent } from '../../../components/widgets/payment/payment-placeholder.component.ts';
import { TermsCardComponent } from '../../../components/widgets/payment/terms-card.component.ts';
import { WalletLock } from '../../../components/widgets/payment/wallet-lock.ts';
import { PurchaseSender } from '../../../services/purchases/purchase-sender.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartAddress } from '../cart-address.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { CashbackCardComponent } from './cashback-card.component.ts';
import { CheckoutLoader } from './checkout-loader.ts';
import { Checkout, type Delivery } from './checkout.ts';
import { DeliveryTimeComponent } from './delivery-time.component.ts';
import { DocumentCardComponent } from './document-card.component.ts';
import { FoodCouponRequests } from './food-coupon-requests.ts';
import { OrderPlacement } from './placement.ts';
import { checkoutSummary } from './summary.ts';

// Ionicons can show these by name in the template once they are registered here.
addIcons({ arrowForward, bicycleOutline, callOutline, homeOutline, mailOutline });

/** The checkout page of a food order: delivery time, address, payment and price. */
@Component({
  selector: 'app-food-delivery-payment-information',
  templateUrl: './food-delivery-payment-information.page.html',
  imports: [
    CashbackCardComponent,
    ChangedTermsComponent,
    CouponCardComponent,
    DeliveryTimeComponent,
    DocumentCardComponent,
    IONIC,
    OrderSummaryComponent,
    PaymentMethodsComponent,
    PaymentPlaceholderComponent,
    SHARED,
    TermsCardComponent,
    OrderLineComponent,
  ],
  providers: [
    CartAddress,
    CartConflicts,
    Checkout,
    CheckoutLoader,
    DayPipe,
    OrderPlacement,
    PurchaseSender,
    WalletLock,
    { provide: CouponRequests, useClass: FoodCouponRequests },
    { provide: PaymentChoices, useExisting: Checkout },
  ],
})
export class FoodDeliveryPaymentInformationPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly stack = inject(Stack);
  /**
   * This must stay the instance from the page's own providers. With `useClass` instead of
   * `useExisting` for `PaymentChoices`, the payment widgets would work on a second checkout, and
   * their changes would not reach the price or the order.
   */
  protected readonly checkout = inject(Checkout);
  protected readonly loader = inject(CheckoutLoader);
  protected readonly orderPlacement = inject(OrderPlacement);

  private readonly state = navigationState<Delivery>();
  protected readonly isDataLoaded = this.loader.isDataLoaded;
  /**
   * Follows `deliveryAddress`, which is undefined for a pickup, so no address tag is looked up in
   * that case.
   */
  protected readonly tagLabel = computed(() => toTagLabel(this.checkout.deliveryAddress()?.Tag));
  /**
   * The price rows are computed anew when totals, payment or coupon change. They stay empty until
   * both totals and payment are known, because a summary from one of them would show a wrong
   * price.
   */
  protected readonly summaryRows = computed(() => {
    const { checkout } = this;
    const [totals, payment] = [checkout.orderTotal(), checkout.payment()];
    if (!totals || !payment) return [];
    const coupon = { code: checkout.discountBox()?.CurrentCode, type: checkout.DiscountTypeId() };
    return checkoutSummary({ totals, payment, coupon, price: checkout.price });
  });

  ngOnInit(): void {
    const delivery = this.state();
    // The delivery method comes from the page before. If this page is opened without it, there is
    // nothing to check out, so the cart replaces it and no loading starts.
    if (!delivery?.deliveryMethodId) return void this.stack.replacePage('/food-delivery-shopping-cart');
    // Set before loading, because the delivery address and the terms of the order depend on it.
    // They are then complete as soon as the order arrives.
    this.checkout.delivery.set(delivery);
    void this.loader.load();
  }

  protected readCancellationPolicy(event: Event): void {
    // Keeps the browser from following the link itself, as the router opens the page below.
    event.preventDefault();
    const PageName = this.common.getLanguageResoureString('order.payment.label.cancellationterms');
    // The general text page learns from this state which text to show, under which title, and that
    // a way back is wanted.
    const state = { PageKey: 'CancellationPolicy', PageName, showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }
}
