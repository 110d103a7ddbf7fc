import { DeliveryMethod, OrderStatus, ShopTypeEnum } from '../../common/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';

const { Cancelled, Complete, InTransit, Pending, Placed, Processing, ReadyForDelivery, Rejected } = OrderStatus;

type Order<Key extends keyof FoodDeliveryOrderDetail = never> = Pick<FoodDeliveryOrderDetail, 'orderStatusId' | Key>;

const statusSequence: OrderStatus[] = [Placed, Pending, Processing, ReadyForDelivery, InTransit, Complete];

/**
 * Whether an order has reached a status. Statuses such as "cancelled" aren't in the sequence: a cancelled order is
 * treated like one that has only been placed.
 */
export function hasReached({ orderStatusId }: Order, status: OrderStatus): boolean {
  return Math.max(statusSequence.indexOf(orderStatusId), 0) >= statusSequence.indexOf(status);
}

export function isCancelledOrRejected({ orderStatusId }: Order): boolean {
  return orderStatusId === Cancelled || orderStatusId === Rejected;
}

export function isOnTheWay({ DeliveryMethodId, orderStatusId }: Order<'DeliveryMethodId'>): boolean {
  return orderStatusId === InTransit && DeliveryMethodId !== DeliveryMethod.TakeAway;
}

/**
 * How an order can be cancelled now; undefined if it can't be. Orders from restaurants can only be cancelled during a
 * short countdown, because the cooking starts soon. Other orders are cancelled on a page that asks for the reason.
 */
export function cancellationKind(order: Order<'CanCancelOrder' | 'ShopType'>): 'countdown' | 'page' | undefined {
  const { CanCancelOrder, orderStatusId: status, ShopType } = order;
  if (!CanCancelOrder) return undefined;
  if (ShopType?.Id === ShopTypeEnum.Restaurant) return status === Placed ? 'countdown' : undefined;
  return status === Placed || status === Pending ? 'page' : undefined;
}
