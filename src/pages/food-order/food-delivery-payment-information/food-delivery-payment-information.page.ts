import { Component, DestroyRef, computed, inject, signal, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, callOutline, homeOutline, mailOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { addressTag } from '../../../components/customer-address/address-tag.ts';
import { KIT } from '../../../components/kit.ts';
import { OrderLineComponent } from '../../../components/order-line/order-line.component.ts';
import { OrderSummaryComponent } from '../../../components/order-summary/order-summary.component.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CheckoutReply, DiscountBox } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/order.service.ts';
import { addressLine } from '../../../utility/address-line.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { DeliveryMethod, OrderType } from '../../../utility/enums.ts';
import { navigationState } from '../../../utility/navigation-state.ts';
import { Stack } from '../../../utility/stack.ts';
import { CartQuestion } from '../cart-question.ts';
import { refusedStep } from '../refused-step.ts';
import { Checkout } from './checkout.ts';
import { CouponCardComponent } from './coupon-card.component.ts';
import { DeliveryTimeComponent } from './delivery-time.component.ts';
import { DocumentCardComponent } from './document-card.component.ts';
import { PaymentMethodsComponent } from './payment-methods.component.ts';
import { Placement } from './placement.ts';
import { summary } from './summary.ts';

addIcons({ arrowForward, callOutline, homeOutline, mailOutline });

/** What the cart hands over. */
interface CheckoutState {
  deliveryMethodId: string;
  deliveryMethodText: string;
  discountBox?: DiscountBox;
  vendorId: number;
}

/** The last look at an order before it is placed: when it comes, where to, how it is paid, and what it costs. */
@Component({
  selector: 'app-food-delivery-payment-information',
  templateUrl: './food-delivery-payment-information.page.html',
  styleUrl: './food-delivery-payment-information.page.css',
  imports: [
    CouponCardComponent,
    DeliveryTimeComponent,
    DocumentCardComponent,
    KIT,
    OrderSummaryComponent,
    PaymentMethodsComponent,
    SHARED,
    OrderLineComponent,
  ],
  providers: [Checkout, Placement],
})
export class FoodDeliveryPaymentInformationPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly question = inject(CartQuestion);
  private readonly refuse = refusedStep();
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  protected readonly checkout = inject(Checkout);
  protected readonly placement = inject(Placement);

  protected readonly state = navigationState<CheckoutState>();
  protected readonly isDataLoaded = signal(false);
  protected readonly isHomeDelivery = computed(
    () => Number(this.state()?.deliveryMethodId) === DeliveryMethod.HomeDelivery,
  );
  protected readonly selectedBillingAddress = computed(
    () => this.checkout.shoppingCartModel()?.OrderReviewData.BillingAddress,
  );
  /** The fields that the address form has. */
  protected readonly addressTag = addressTag;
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
  protected readonly rows = computed(() => {
    const { checkout, common } = this;
    const [totals, payment] = [checkout.orderTotal(), checkout.payment()];
    if (!totals || !payment) return [];
    const youSaved = common.getLanguageResoureString('ShoppingCart.Coupon.you.saved');
    const coupon = { code: checkout.discountBox()?.CurrentCode, type: checkout.DiscountTypeId(), youSaved };
    return summary({ totals, payment, coupon, isWalletUsed: checkout.useEwalletOption(), price: checkout.price });
  });

  ngOnInit(): void {
    const state = this.state();
    if (state?.deliveryMethodId) void this.getcheckoutOrderSummery(state);
    else void this.navigation.navigateRoot('/food-delivery-shopping-cart', { replaceUrl: true });
  }

  // ---- loading

  private async getcheckoutOrderSummery({ deliveryMethodId, vendorId }: CheckoutState): Promise<void> {
    const { orderService, values } = this;
    try {
      const request = orderService.getFoodDeliveryCheckoutData(values.customerId, deliveryMethodId, vendorId);
      const reply = await firstValueFrom(request.pipe(takeUntilDestroyed(this.destroyRef)));
      if (reply.e) await this.refuse(reply.e, true);
      else await this.handelGetCheckoutData(reply);
    } catch (failure) {
      await this.refuse(failure, true);
    }
  }

  private async handelGetCheckoutData({ ClearCartErrorMessage, shoppingCartModel }: CheckoutReply): Promise<void> {
    const { question } = this;
    const [model] = shoppingCartModel ?? [];
    if (ClearCartErrorMessage) return question.clearCartFromAddress(ClearCartErrorMessage, 'place', true);
    if (!model?.Items?.length) return this.stack.goBack();
    if (model.VendorFarAway) return question.clearCartFromAddress(model.VendorFarAway, 'place', true);
    if (model.DifferentShopType) return question.clearCartFromAddress(model.DifferentShopType, 'shop type', true);
    this.checkout.take(model);
    await this.getPaymentMethods();
    this.isDataLoaded.set(true);
  }

  /** Without methods the order shows all the same; it can't be placed. */
  private async getPaymentMethods(): Promise<void> {
    const { checkout, common } = this;
    try {
      const request = this.orderService.getPaymentMethods(OrderType.Individual);
      const { e, ErrorMessage, r } = await firstValueFrom(request);
      const methods = e ? undefined : common.open(r);
      if (methods?.PaymentMethods?.length) checkout.paymentMethodModel.set(methods);
      else common.showErrorToast(ErrorMessage || e || common.failureText(undefined));
    } catch (failure) {
      common.showFailure(failure);
    }
  }

  // ---- what to read

  protected termServiceUrl(event: Event): void {
    this.openTopic(event, 'appmenu.termsconditions', 'admin.vendors.fields.termsofservice');
  }

  protected readCancellationPolicy(event: Event): void {
    this.openTopic(event, 'CancellationPolicy', 'order.payment.label.cancellationterms');
  }

  private openTopic(event: Event, PageKey: string, title: string): void {
    event.preventDefault();
    const state = { PageKey, PageName: this.common.getLanguageResoureString(title), showBack: true };
    void this.navigation.navigateForward('/about-terms-privacy', { state });
  }
}
