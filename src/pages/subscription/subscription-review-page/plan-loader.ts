import { Injectable, inject, signal } from '@angular/core';
import { OrderType } from '../../../common/enums.ts';
import type { OrderTotals } from '../../../records/food-order.ts';
import type { ChosenSubscription } from '../../../records/subscription.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { hasReason, isHandled } from '../../../utility/asking/failures.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Today } from '../../../utility/texts/today.ts';
import { PlanDraft } from '../plan-draft.ts';
import { withCurrentOffer } from '../subscription-page/chosen-subscription.ts';
import { applyPlanCoupon } from './apply-plan-coupon.ts';
import { PlanPayment, type Discount } from './plan-payment.ts';

@Injectable()
export class PlanLoader {
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(PlanDraft);
  private readonly goBack = pageCloser();
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly plan = inject(PlanPayment);
  private readonly today = inject(Today);

  readonly isDataLoaded = signal(false);

  /**
   * Loads the delivery days, the price and the payment methods, or loads them again. If the server refuses the
   * subscription, or the page has nothing to show yet, the previous page opens. There the customer can change
   * everything. Pass the `refusal` if an order was refused: its message then appears above what has changed, not over it.
   */
  async load(refusal?: unknown): Promise<void> {
    const { common, orderService, plan } = this;
    try {
      const chosen = await this.loadChoices();
      const review = await common.require(orderService.getReviewSubscriptionInfo(chosen), 'r');
      const [methods, { discount, couponRefusal = refusal }] = await Promise.all([
        common.require(orderService.getPaymentMethods(OrderType.Subscription), 'r'),
        this.loadDiscount(chosen, review.OrderTotals),
      ]);
      plan.showReply(chosen, review, methods, discount);
      this.isDataLoaded.set(true);
      if (couponRefusal) common.showFailure(couponRefusal);
    } catch (failure) {
      if (isHandled(failure) || !this.isInFront()) return;
      const isRefused = hasReason(failure);
      if (!this.isDataLoaded() || isRefused) await this.goBack();
      common.showFailure(isRefused ? failure : (refusal ?? failure), { fallbackLabel: 'Api.InvalidRequest' });
    }
  }

  /** Returns what the customer has chosen. If the page has shown it before, the vendor may have changed it since. */
  private async loadChoices(): Promise<ChosenSubscription> {
    const chosen = this.plan.subscriptionInputModel()!;
    if (!this.isDataLoaded()) return chosen;
    const info = await this.common.require(this.orderService.getSubscriptionInfo(chosen.ProductId), 'r');
    return withCurrentOffer(chosen, info, this.today);
  }

  /** Applies the customer's coupon again, because the server doesn't store it. */
  private async loadDiscount(
    chosen: ChosenSubscription,
    totals: OrderTotals,
  ): Promise<{ discount?: Discount; couponRefusal?: unknown }> {
    const coupon = chosen.FreeTrialsEnabled ? undefined : this.draft.coupon;
    if (!coupon) return {};
    try {
      const request = applyPlanCoupon(this.orderService, coupon.CouponCode, chosen, totals);
      const [reply, discountedTotals] = await this.common.ask(request, 'r', 'l');
      const { AppliedDiscountsWithCodes = [], IsApplied, Messages = [] } = reply?.DiscountBox ?? {};
      if (!IsApplied || !discountedTotals) return { couponRefusal: Messages[0] };
      const DiscountTypeId = AppliedDiscountsWithCodes[0]?.DiscountTypeId ?? 0;
      return { discount: { totals: discountedTotals, coupon: { ...coupon, DiscountTypeId } } };
    } catch (failure) {
      if (hasReason(failure)) return { couponRefusal: failure };
      throw failure;
    }
  }
}
