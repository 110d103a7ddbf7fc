import { DeliveryMethod, OrderStatus, ShippingStatus } from '../../src/utility/enums.ts';

/** A stage of an order's way to its customer, and when it begins. */
export interface Stage {
  status: OrderStatus;
  shipping: ShippingStatus;
  at: number;
}

const { NotYetShipped, ReachedPickupLocation, OrderPickedUp, ReachedDropLocation, Delivered } = ShippingStatus;
const { Placed, Pending, ReadyForDelivery, InTransit, Complete } = OrderStatus;

/** Every stage with the seconds that it takes. Together a little more than four minutes, so that one can watch. */
const toTheDoor = [
  [Placed, NotYetShipped, 60],
  [Pending, NotYetShipped, 45],
  [ReadyForDelivery, ReachedPickupLocation, 25],
  [InTransit, OrderPickedUp, 110],
  [InTransit, ReachedDropLocation, 15],
  [Complete, Delivered, 0],
] as const;
const toTheCounter = [
  [Placed, NotYetShipped, 60],
  [Pending, NotYetShipped, 60],
  [ReadyForDelivery, ReachedPickupLocation, 90],
  [Complete, Delivered, 0],
] as const;

/** When an order that begins now will reach each of its stages. */
export function plan(method: DeliveryMethod, start: number, pace = 1): Stage[] {
  let at = start;
  return (method === DeliveryMethod.TakeAway ? toTheCounter : toTheDoor).map(([status, shipping, seconds]) => {
    const stage = { status, shipping, at };
    at += seconds * 1000 * pace;
    return stage;
  });
}

/** The stage that has begun last. */
export const stageAt = (stages: Stage[], now: number): Stage => stages.findLast(({ at }) => at <= now) ?? stages[0];
