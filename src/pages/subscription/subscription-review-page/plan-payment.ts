import { Injectable, computed, inject, signal } from '@angular/core';
import { PaymentChoices } from '../../../components/widgets/payment/payment-choices.ts';
import type { AppliedDiscount, DiscountBox, OrderTotals } from '../../../records/food-order.ts';
import type {
  ChosenSubscription,
  ReviewedSubscription,
  SubscriptionReviewModel,
} from '../../../records/subscription.ts';
import { PlanCoupon } from '../plan-coupon.ts';

const totalsChangedByCoupon = [
  'SubTotalDiscountAmount',
  'SubTotalDiscount',
  'OrderGrandTotalAmount',
  'OrderGrandTotal',
  'OrderTotalDiscountAmount',
  'OrderTotalDiscount',
  'OrderTotalAmount',
  'OrderTotal',
  'Tax',
  'Taxes',
  'TaxAmount',
] as const satisfies (keyof OrderTotals)[];

const noCoupon: DiscountBox = { Display: true, IsApplied: false, AppliedDiscountsWithCodes: [], Messages: [] };

/** The state of the review page: the customer's choices, the server's price, and the payment. */
@Injectable()
export class PlanPayment extends PaymentChoices {
  readonly subscriptionInputModel = signal<ChosenSubscription | undefined>(undefined);
  readonly subscriptionReviewModel = signal<SubscriptionReviewModel | undefined>(undefined);
  /** The amount to pay before a coupon is applied. */
  readonly originalAmountToPay = computed(() => this.subscriptionReviewModel()?.AmountToPay ?? 0);
  override readonly originalTotals = computed(() => this.subscriptionReviewModel()?.OrderTotals);
  readonly isPaidOnline = computed(() => !!this.payment()?.toPay && this.method()?.ShortName === 'CC');
  private readonly coupon = inject(PlanCoupon);

  protected override cost({ OrderTotalAmount, OrderTotalDiscountAmount = 0 }: OrderTotals): number {
    return OrderTotalAmount - OrderTotalDiscountAmount;
  }

  protected override isFreeTrial(): boolean {
    return !!this.subscriptionInputModel()?.FreeTrialsEnabled && !this.orderTotal()?.SubTotalAmount;
  }

  applyReview(review: SubscriptionReviewModel): void {
    this.subscriptionReviewModel.set(review);
    this.discountBox.set(review.DiscountBox ?? noCoupon);
    this.applyTotals(review.OrderTotals);
  }

  override applyTotals(totals: OrderTotals, coupon?: AppliedDiscount): void {
    const receivedFields = totalsChangedByCoupon.filter((name) => totals[name] !== undefined);
    const changedTotals = Object.fromEntries(receivedFields.map((name) => [name, totals[name]]));
    this.coupon.applied = coupon;
    super.applyTotals({ ...this.subscriptionReviewModel()!.OrderTotals, ...changedTotals }, coupon);
  }

  toRequest(): ReviewedSubscription {
    const { toPay, walletLeft, walletPart } = this.payment()!;
    const box = this.discountBox()!;
    return {
      ...this.subscriptionReviewModel()!,
      OrderTotals: this.orderTotal()!,
      DiscountBox: box,
      DiscountTypeId: this.DiscountTypeId(),
      DiscountCouponCode: box.CurrentCode ?? null,
      SelectedDays: this.subscriptionInputModel()!.SelectedDays,
      EwalletPassword: this.walletPassword(),
      EwalletAmount: walletPart,
      EwalletBalance: walletLeft,
      AmountToPay: toPay,
      PaymentMethods: this.paymentMethodsForCustomer(),
      PaymentMethodSystemName: this.PaymentMethodSystemName(),
      PaymentMethod_ShortName: this.method()?.ShortName ?? '',
    };
  }
}
