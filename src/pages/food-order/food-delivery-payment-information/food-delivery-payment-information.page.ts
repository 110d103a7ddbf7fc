import { Component, computed, inject, type OnInit } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, bicycleOutline, callOutline, homeOutline, mailOutline } from 'ionicons/icons';
import { addressLine } from '../../../common/address-line.ts';
import { DeliveryMethod } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { OrderLineComponent } from '../../../components/widgets/order-line/order-line.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import { CouponCardComponent } from '../../../components/widgets/payment/coupon-card.component.ts';
import { CouponRequests } from '../../../components/widgets/payment/coupon-requests.ts';
import { PaymentChoices } from '../../../components/widgets/payment/payment-choices.ts';
import { PaymentMethodsComponent } from '../../../components/widgets/payment/payment-methods.component.ts';
import { PaymentPlaceholderComponent } from '../../../components/widgets/payment/payment-placeholder.component.ts';
import { TermsCardComponent } from '../../../components/widgets/payment/terms-card.component.ts';
import { OrderRecovery } from '../../../services/cart/order-recovery.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartConflicts } from '../cart-conflicts.ts';
import { CashbackCardComponent } from './cashback-card.component.ts';
import { CheckoutLoader, type Delivery } from './checkout-loader.ts';
import { Checkout } from './checkout.ts';
import { DeliveryTimeComponent } from './delivery-time.component.ts';
import { DocumentCardComponent } from './document-card.component.ts';
import { FoodCouponRequests } from './food-coupon-requests.ts';
import { OrderPlacement } from './placement.ts';
import { checkoutSummary } from './summary.ts';

addIcons({ arrowForward, bicycleOutline, callOutline, homeOutline, mailOutline });

/** The checkout page of a food order: delivery time, address, payment and price. */
@Component({
  selector: 'app-food-delivery-payment-information',
  templateUrl: './food-delivery-payment-information.page.html',
  imports: [
    CashbackCardComponent,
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
    CartConflicts,
    Checkout,
    CheckoutLoader,
    OrderPlacement,
    OrderRecovery,
    { provide: CouponRequests, useClass: FoodCouponRequests },
    { provide: PaymentChoices, useExisting: Checkout },
  ],
})
export class FoodDeliveryPaymentInformationPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly stack = inject(Stack);
  protected readonly checkout = inject(Checkout);
  protected readonly loader = inject(CheckoutLoader);
  protected readonly orderPlacement = inject(OrderPlacement);

  private readonly state = navigationState<Delivery>();
  protected readonly isDataLoaded = this.loader.isDataLoaded;
  protected readonly isHomeDelivery = computed(
    () => Number(this.loader.delivery()?.deliveryMethodId) === DeliveryMethod.HomeDelivery,
  );
  protected readonly selectedBillingAddress = computed(
    () => this.checkout.shoppingCartModel()?.OrderReviewData?.BillingAddress,
  );
  protected readonly tagLabel = computed(() => toTagLabel(this.selectedBillingAddress()?.Tag));
  protected readonly addressLine = computed(() => {
    const address = this.selectedBillingAddress();
    if (!address) return '';
    return addressLine({
      Address1: address.StreetAddressEnabled ? address.Address1 : null,
      Address2: address.StreetAddress2Enabled ? address.Address2 : null,
      City: address.CityEnabled ? address.City : null,
      ZipPostalCode: address.ZipPostalCodeEnabled ? address.ZipPostalCode : null,
      StateProvinceName: address.StateProvinceEnabled ? address.StateProvinceName : null,
      CountryName: address.CountryEnabled ? address.CountryName : null,
    });
  });
  protected readonly summaryRows = computed(() => {
    const { checkout } = this;
    const [totals, payment] = [checkout.orderTotal(), checkout.payment()];
    if (!totals || !payment) return [];
    const coupon = { code: checkout.discountBox()?.CurrentCode, type: checkout.DiscountTypeId() };
    return checkoutSummary({ totals, payment, coupon, price: checkout.price });
  });

  ngOnInit(): void {
    const state = this.state();
    if (state?.deliveryMethodId) void this.loader.load(state);
    else void this.stack.replacePage('/food-delivery-shopping-cart');
  }

  protected readCancellationPolicy(event: Event): void {
    event.preventDefault();
    const PageName = this.common.getLanguageResoureString('order.payment.label.cancellationterms');
    const state = { PageKey: 'CancellationPolicy', PageName, showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }
}
