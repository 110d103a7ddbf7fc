/*
 * Connects the coupon widget to a new subscription. The amounts and choices are read from
 * `PlanPayment`, requests go through `OrderService`, and `PlanLoader` brings in the new amounts
 * afterwards.
 */
import { Injectable, inject } from '@angular/core';
import { DeliveryMethod, OrderType } from '../../../common/enums.ts';
import type { CouponRequests } from '../../../components/widgets/payment/coupon-requests.ts';
import type { OfferedCoupon } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { applyPlanCoupon } from './apply-plan-coupon.ts';
import { PlanLoader } from './plan-loader.ts';
import { PlanPayment } from './plan-payment.ts';

/** Applies and removes the coupon of a new subscription. */
@Injectable()
export class PlanCouponRequests implements CouponRequests {
  private readonly loader = inject(PlanLoader);
  private readonly orderService = inject(OrderService);
  private readonly plan = inject(PlanPayment);

  /**
   * Can be called before anything is loaded: the vendor and the total are then undefined.
   */
  getOrderDetails() {
    return {
      deliveryMethodId: DeliveryMethod.HomeDelivery,
      vendorId: this.plan.subscriptionInputModel()?.Product.VendorId,
      orderTotal: this.plan.subscriptionReviewModel()?.OrderTotals,
      cashBackUsedAmount: 0,
    };
  }

  apply({ Couponcode }: Pick<OfferedCoupon, 'Couponcode'>) {
    const { subscriptionInputModel, subscriptionReviewModel } = this.plan;
    // These are the totals of the review reply, without a coupon, so a second coupon isn't
    // calculated from amounts already reduced by the first. Both signals have to be filled by
    // then.
    const { OrderTotals } = subscriptionReviewModel()!;
    return applyPlanCoupon(this.orderService, Couponcode, subscriptionInputModel()!, OrderTotals);
  }

  remove() {
    // Without a total or a delivery charge, 0 is sent.
    const deliveryCharges = this.plan.orderTotal()?.DeliveryChargesTotalAmount ?? 0;
    return this.orderService.RemoveAllFoodDeliveryDiscountCoupons(deliveryCharges, OrderType.Subscription, 0);
  }

  /**
   * Runs the whole loading again, which also applies the coupon kept in the draft.
   */
  reloadAmounts(): Promise<void> {
    return this.loader.load();
  }
}
