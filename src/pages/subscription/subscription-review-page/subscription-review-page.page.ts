import { Component, computed, inject, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import { arrowForward, informationCircleOutline, locationOutline } from 'ionicons/icons';
import { SubscriptionScheduleType } from '../../../common/enums.ts';
import { findCurrencySymbol } from '../../../common/money.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import { CouponCardComponent } from '../../../components/widgets/payment/coupon-card.component.ts';
import { CouponRequests } from '../../../components/widgets/payment/coupon-requests.ts';
import { PaymentChoices } from '../../../components/widgets/payment/payment-choices.ts';
import { PaymentMethodsComponent } from '../../../components/widgets/payment/payment-methods.component.ts';
import { PaymentPlaceholderComponent } from '../../../components/widgets/payment/payment-placeholder.component.ts';
import { TermsCardComponent } from '../../../components/widgets/payment/terms-card.component.ts';
import { WalletLock } from '../../../components/widgets/payment/wallet-lock.ts';
import type { ChosenSubscription } from '../../../records/subscription.ts';
import { PurchaseSender } from '../../../services/purchases/purchase-sender.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { Today } from '../../../utility/texts/today.ts';
import { DeliveryDatesComponent } from '../delivery-dates.component.ts';
import { PlanCouponRequests } from './plan-coupon-requests.ts';
import { PlanLoader } from './plan-loader.ts';
import { PlanPayment } from './plan-payment.ts';
import { PlanPlacement } from './plan-placement.ts';
import { planSummary } from './plan-summary.ts';

addIcons({ arrowForward, informationCircleOutline, locationOutline });

const { Monthly, Weekly } = SubscriptionScheduleType;

/** The checkout page of a subscription: delivery days, address, price and payment. */
@Component({
  selector: 'app-subscription-review-page',
  templateUrl: './subscription-review-page.page.html',
  imports: [
    ChangedTermsComponent,
    CouponCardComponent,
    IONIC,
    OrderSummaryComponent,
    PaymentMethodsComponent,
    PaymentPlaceholderComponent,
    SHARED,
    TermsCardComponent,
  ],
  providers: [
    DayPipe,
    PlanLoader,
    PlanPayment,
    PlanPlacement,
    PurchaseSender,
    WalletLock,
    { provide: CouponRequests, useClass: PlanCouponRequests },
    { provide: PaymentChoices, useExisting: PlanPayment },
  ],
})
export class SubscriptionReviewPagePage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly loader = inject(PlanLoader);
  private readonly popups = inject(Popups);
  private readonly stack = inject(Stack);
  protected readonly placement = inject(PlanPlacement);
  protected readonly plan = inject(PlanPayment);

  private readonly state = navigationState<{ review?: ChosenSubscription }>();
  protected readonly isDataLoaded = this.loader.isDataLoaded;
  protected readonly tagLabel = (tag: string) => toTagLabel(tag);

  protected readonly isWeekly = computed(() => this.hasSchedule(Weekly));
  protected readonly isMonthly = computed(() => this.hasSchedule(Monthly));

  /**
   * The price of one dish, which the previous page has loaded. Undefined if the customer has changed the currency since
   * then, because this price is still in the old currency.
   */
  protected readonly productPrice = computed(() => {
    const price = this.plan.subscriptionInputModel()?.Product.ProductPrice;
    return price && findCurrencySymbol(price.Price) === findCurrencySymbol(this.plan.price(0)) ? price : undefined;
  });
  protected readonly amountToPayString = computed(() => {
    const { originalAmountToPay, payment, price } = this.plan;
    return originalAmountToPay() > 0 ? price(payment()?.toPay) : this.text('common.price.free');
  });
  protected readonly rows = computed(() => {
    const { DiscountTypeId, discountBox, orderTotal, originalAmountToPay, payment, price } = this.plan;
    const rows = planSummary({
      totals: orderTotal()!,
      payment: payment()!,
      coupon: { code: discountBox()?.CurrentCode?.toUpperCase() ?? '', type: DiscountTypeId() },
      formatPrice: price,
      findLabel: (key) => this.text(key),
    });
    return originalAmountToPay() > 0 ? rows : [{ ...rows.at(-1)!, amount: this.amountToPayString() }];
  });
  protected readonly confirmText = computed(() => {
    if (this.plan.isPaidOnline()) return 'rechargemodule.makepayment.btton.proceedpayment';
    return this.plan.subscriptionInputModel()?.FreeTrialsEnabled ? 'subscribe.product.try.now' : 'subscription.create';
  });

  constructor() {
    // A subscription can't start yesterday. But while it is being ordered, nothing changes.
    const dayChanges = inject(Today).changes.pipe(takeUntilDestroyed());
    dayChanges.subscribe(() => this.placement.isConfirmReqSent() || void this.loader.load());
  }

  ngOnInit(): void {
    const subscription = this.state()?.review;
    if (subscription) {
      this.plan.subscriptionInputModel.set(subscription);
      return void this.loader.load();
    }
    this.common.showErrorToast('Invalid request. Please try again.');
    void this.stack.goBack();
  }

  private text(key: string): string {
    return this.common.getLanguageResoureString(key);
  }

  private hasSchedule(type: SubscriptionScheduleType): boolean {
    const { subscriptionInputModel, subscriptionReviewModel } = this.plan;
    const isTrial = subscriptionInputModel()?.FreeTrialsEnabled;
    return !isTrial && subscriptionReviewModel()?.SubscriptionScheduleTypeId === type;
  }

  protected showMealPlan(): void {
    void this.popups.showMealPlan(this.plan.subscriptionReviewModel()!.ProductDaywiseDescriptions);
  }

  protected showDeliveryDates(dates: readonly string[]): void {
    const options = {
      breakpoints: [0, 0.5, 1],
      initialBreakpoint: dates.length === 1 ? 1 : 0.5,
      expandToScroll: false,
    };
    void this.dialogs.open(DeliveryDatesComponent, { dates }, options);
  }
}
