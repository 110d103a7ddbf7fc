import { DiscountType, OrderType } from '../../common/enums.ts';
import type { OfferedCoupon, OrderTotals } from '../../records/food-order.ts';
import type { OrderService } from '../../services/server/order.service.ts';

/** Returns the request that applies a coupon to the order's subtotal or total, depending on the coupon's type. */
export function applyCoupon(
  orderService: OrderService,
  { Couponcode, DiscountTypeId }: Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'>,
  { OrderTotalAmount, SubTotalAmount }: OrderTotals,
  deliveryCharges: number,
) {
  const isOnSubTotal = DiscountTypeId === DiscountType.AssignedToOrderSubTotal;
  return orderService.applyFoodDeliveryDiscountCoupon(
    Couponcode,
    isOnSubTotal ? SubTotalAmount : 0,
    isOnSubTotal ? 0 : OrderTotalAmount,
    deliveryCharges,
    OrderType.Individual,
    { cid: 0, h: 0, g: 0 },
  );
}
