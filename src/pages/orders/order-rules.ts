import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../common/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';

const { Cancelled, Complete, InTransit, Pending, Placed, Processing, ReadyForDelivery, Rejected } = OrderStatus;

type Order<Field extends keyof FoodDeliveryOrderDetail> = Pick<FoodDeliveryOrderDetail, 'orderStatusId' | Field>;

/** What every order goes through, in this order. */
const way: OrderStatus[] = [Placed, Pending, Processing, ReadyForDelivery, InTransit, Complete];

/** Whether an order has come as far as a status. Of one that has left the way we only know that it was placed. */
export function hasReached({ orderStatusId }: Order<never>, status: OrderStatus): boolean {
  return Math.max(way.indexOf(orderStatusId), 0) >= way.indexOf(status);
}

export function isOff({ orderStatusId }: Order<never>): boolean {
  return orderStatusId === Cancelled || orderStatusId === Rejected;
}

/** Whether somebody is on the way to the customer. */
export function isBrought({ DeliveryMethodId, orderStatusId }: Order<'DeliveryMethodId'>): boolean {
  return orderStatusId === InTransit && DeliveryMethodId !== DeliveryMethod.TakeAway;
}

/** A restaurant cooks at once: its order goes within a countdown. Any other one goes with a reason, on a page of its own. */
export function wayToCancel(order: Order<'CanCancelOrder' | 'ShopType'>): 'countdown' | 'page' | undefined {
  const { CanCancelOrder, orderStatusId: status, ShopType } = order;
  if (!CanCancelOrder) return undefined;
  if (ShopType?.Id === ShopTypeEnum.Restaurant) return status === Placed ? 'countdown' : undefined;
  return status === Placed || status === Pending ? 'page' : undefined;
}
