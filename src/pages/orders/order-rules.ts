import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../common/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';

const { Cancelled, Complete, InTransit, Pending, Placed, Processing, ReadyForDelivery, Rejected } = OrderStatus;

type Order<Field extends keyof FoodDeliveryOrderDetail> = Pick<FoodDeliveryOrderDetail, 'orderStatusId' | Field>;

/** The statuses that an order goes through, from first to last. */
const statusSequence: OrderStatus[] = [Placed, Pending, Processing, ReadyForDelivery, InTransit, Complete];

/**
 * Whether an order has reached a status. Statuses such as "cancelled" aren't in the sequence: a cancelled order is
 * treated like one that has only been placed.
 */
export function hasReached({ orderStatusId }: Order<never>, status: OrderStatus): boolean {
  return Math.max(statusSequence.indexOf(orderStatusId), 0) >= statusSequence.indexOf(status);
}

export function isCalledOff({ orderStatusId }: Order<never>): boolean {
  return orderStatusId === Cancelled || orderStatusId === Rejected;
}

/** Whether a delivery agent is on the way to the customer. */
export function isOnTheWay({ DeliveryMethodId, orderStatusId }: Order<'DeliveryMethodId'>): boolean {
  return orderStatusId === InTransit && DeliveryMethodId !== DeliveryMethod.TakeAway;
}

/**
 * How an order can be cancelled; undefined if it can't be. Restaurants start cooking soon, so their orders can only be
 * cancelled during a short countdown. Other orders are cancelled on a page that asks for the reason. The server decides
 * how long an order can be cancelled: it sends `CanCancelOrder` and the length of the countdown.
 */
export function cancellationKind(order: Order<'CanCancelOrder' | 'ShopType'>): 'countdown' | 'page' | undefined {
  const { CanCancelOrder, orderStatusId: status, ShopType } = order;
  if (!CanCancelOrder) return undefined;
  if (ShopType?.Id === ShopTypeEnum.Restaurant) return status === Placed ? 'countdown' : undefined;
  return status === Placed || status === Pending ? 'page' : undefined;
}
