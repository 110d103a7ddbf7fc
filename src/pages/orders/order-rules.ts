import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../common/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';

const { Cancelled, Complete, InTransit, Pending, Placed, Processing, ReadyForDelivery, Rejected } = OrderStatus;

type Order<Field extends keyof FoodDeliveryOrderDetail> = Pick<FoodDeliveryOrderDetail, 'orderStatusId' | Field>;

/** The statuses that an order passes, from first to last. */
const statusOrder: OrderStatus[] = [Placed, Pending, Processing, ReadyForDelivery, InTransit, Complete];

/**
 * Whether an order has reached a status. For a status outside this order, such as "cancelled", only "placed" is sure.
 */
export function hasReached({ orderStatusId }: Order<never>, status: OrderStatus): boolean {
  return Math.max(statusOrder.indexOf(orderStatusId), 0) >= statusOrder.indexOf(status);
}

export function isCalledOff({ orderStatusId }: Order<never>): boolean {
  return orderStatusId === Cancelled || orderStatusId === Rejected;
}

/** Whether a delivery agent is on the way to the customer. */
export function isOnTheWay({ DeliveryMethodId, orderStatusId }: Order<'DeliveryMethodId'>): boolean {
  return orderStatusId === InTransit && DeliveryMethodId !== DeliveryMethod.TakeAway;
}

/**
 * How an order can be cancelled. Restaurants start cooking at once, so their orders can be cancelled during a countdown
 * only. Other orders are cancelled on a page that asks for the reason.
 */
export function cancellationKind(order: Order<'CanCancelOrder' | 'ShopType'>): 'countdown' | 'page' | undefined {
  const { CanCancelOrder, orderStatusId: status, ShopType } = order;
  if (!CanCancelOrder) return undefined;
  if (ShopType?.Id === ShopTypeEnum.Restaurant) return status === Placed ? 'countdown' : undefined;
  return status === Placed || status === Pending ? 'page' : undefined;
}
