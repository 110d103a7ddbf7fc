import { OrderType } from '../../../common/enums.ts';
import type { OrderTotals } from '../../../records/food-order.ts';
import type { ChosenSubscription } from '../../../records/subscription.ts';
import type { OrderService } from '../../../services/server/order.service.ts';

/** Returns the request that applies a coupon to a new subscription. `totals` are those without a coupon. */
export const applyPlanCoupon = (
  orderService: OrderService,
  code: string,
  { NoOfDeliveries, ProductId, Quantity }: ChosenSubscription,
  { DeliveryChargesTotalAmount = 0, OrderGrandTotalAmount, SubTotalAmount }: OrderTotals,
) =>
  orderService.applyFoodDeliveryDiscountCoupon(
    code,
    SubTotalAmount,
    OrderGrandTotalAmount,
    DeliveryChargesTotalAmount,
    OrderType.Subscription,
    { cid: ProductId, h: Quantity, g: NoOfDeliveries },
  );
