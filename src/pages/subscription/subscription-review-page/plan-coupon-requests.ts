import { Injectable, inject } from '@angular/core';
import { DeliveryMethod, OrderType } from '../../../common/enums.ts';
import type { CouponRequests } from '../../../components/widgets/payment/coupon-requests.ts';
import type { OfferedCoupon } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PlanCoupon } from '../plan-coupon.ts';
import { PlanLoader } from './plan-loader.ts';
import { PlanPayment } from './plan-payment.ts';

/** Applies and removes the coupon of a new subscription. */
@Injectable()
export class PlanCouponRequests implements CouponRequests {
  private readonly common = inject(CommonUtility);
  private readonly coupon = inject(PlanCoupon);
  private readonly loader = inject(PlanLoader);
  private readonly orderService = inject(OrderService);
  private readonly plan = inject(PlanPayment);

  getOrderDetails() {
    return {
      deliveryMethodId: DeliveryMethod.HomeDelivery,
      vendorId: this.plan.subscriptionInputModel()?.Product.VendorId,
      orderTotal: this.plan.subscriptionReviewModel()?.OrderTotals,
      cashBackUsedAmount: 0,
    };
  }

  apply({ Couponcode }: Pick<OfferedCoupon, 'Couponcode'>) {
    const { NoOfDeliveries, ProductId, Quantity } = this.plan.subscriptionInputModel()!;
    const { OrderGrandTotalAmount, SubTotalAmount } = this.plan.subscriptionReviewModel()!.OrderTotals;
    return this.orderService.applyFoodDeliveryDiscountCoupon(
      Couponcode,
      SubTotalAmount,
      OrderGrandTotalAmount,
      this.deliveryCharges(),
      OrderType.Subscription,
      { cid: ProductId, h: Quantity, g: NoOfDeliveries },
    );
  }

  remove() {
    return this.orderService.RemoveAllFoodDeliveryDiscountCoupons(this.deliveryCharges(), OrderType.Subscription, 0);
  }

  private deliveryCharges(): number {
    return this.plan.orderTotal()?.DeliveryChargesTotalAmount ?? 0;
  }

  /** Loads the price. The server sends it without the coupon, so a coupon that was applied before is applied again. */
  async reloadAmounts(): Promise<void> {
    const { common, loader, plan } = this;
    const subscription = plan.subscriptionInputModel()!;
    const coupon = subscription.FreeTrialsEnabled ? undefined : this.coupon.applied;
    const hasLoaded = await loader.getReviewSubscriptionInfo(subscription);
    if (!hasLoaded || !coupon) return;
    try {
      const [reply, totals] = await common.ask(this.apply({ Couponcode: coupon.CouponCode }), 'r', 'l');
      const box = reply?.DiscountBox;
      if (!box?.IsApplied || !totals) throw box?.Messages[0];
      plan.applyTotals(totals, { ...coupon, DiscountTypeId: box.AppliedDiscountsWithCodes[0]?.DiscountTypeId ?? 0 });
    } catch (failure) {
      common.showRefusal(failure);
    }
  }
}
