/*
 * Connects the general coupon widget with the food order: it supplies the order's details for
 * choosing a coupon and turns applying and removing into requests to the order service. Amounts
 * are read from `Checkout` at each call, so a request uses the current state.
 */
import { Injectable, inject } from '@angular/core';
import { OrderType } from '../../../common/enums.ts';
import type { CouponRequests } from '../../../components/widgets/payment/coupon-requests.ts';
import type { OfferedCoupon } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { applyCoupon } from '../apply-coupon.ts';
import { CheckoutLoader } from './checkout-loader.ts';
import { Checkout } from './checkout.ts';

const { Individual } = OrderType;

/** Applies and removes the coupon of a food order. The server stores it with the cart. */
@Injectable()
export class FoodCouponRequests implements CouponRequests {
  private readonly checkout = inject(Checkout);
  private readonly loader = inject(CheckoutLoader);
  private readonly orderService = inject(OrderService);

  /**
   * Can be called before the cart is loaded; the details are then undefined.
   */
  getOrderDetails() {
    const { checkout } = this;
    return {
      deliveryMethodId: checkout.delivery()?.deliveryMethodId,
      vendorId: checkout.shoppingCartModel()?.VendorId,
      orderTotal: checkout.orderTotal(),
      cashBackUsedAmount: checkout.payment()?.cashbackUsed,
    };
  }

  apply(coupon: OfferedCoupon) {
    return applyCoupon(this.orderService, coupon, this.checkout.orderTotal()!, this.getDeliveryCharges());
  }

  remove() {
    return this.orderService.RemoveAllFoodDeliveryDiscountCoupons(this.getDeliveryCharges(), Individual, 1);
  }

  /**
   * Applying and removing both need this number, so the cart must be loaded by then; otherwise
   * reading it throws.
   */
  private getDeliveryCharges(): number {
    return this.checkout.shoppingCartModel()!.DeliveryCharges;
  }

  reloadAmounts(): Promise<void> {
    return this.loader.load(undefined, true);
  }
}
