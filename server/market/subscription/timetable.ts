import { msPerMinute } from '../../../src/common/durations.ts';
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import { slots } from '../../data/subscriptions.ts';
import type { DeliveryStage } from '../orders/deliveries.ts';
import type { Subscription } from './subscriptions.ts';

const { Complete, InTransit, Pending, Processing, ReadyForDelivery, ToBeDelivered } = OrderStatus;
const { Delivered, NotYetShipped, OrderPickedUp, ReachedDropLocation, ReachedPickupLocation } = ShippingStatus;

/** Each number is the start of the stage, in minutes from the start of the delivery window. */
const stagesAfterCooking = [
  [ReadyForDelivery, ReachedPickupLocation, -5],
  [InTransit, OrderPickedUp, 0],
  [InTransit, ReachedDropLocation, 20],
  [Complete, Delivered, 25],
] as const;

const momentOf = ({ day, month, year }: CalendarDay, time: string): number => {
  const [hours, minutes] = time.split(':').map(Number);
  return new Date(year, month - 1, day, hours, minutes).getTime();
};

const windowStart = ({ slotId }: Pick<Subscription, 'slotId'>, day: CalendarDay) =>
  momentOf(day, slots.get(slotId)!.from);

/**
 * When the kitchen starts to cook: at nine in the morning, or an hour before the delivery window if that is earlier.
 * After that, the delivery can't be changed.
 */
export const cookingStart = (subscription: Pick<Subscription, 'slotId'>, day: CalendarDay): number =>
  Math.min(momentOf(day, '09:00'), windowStart(subscription, day) - 60 * msPerMinute);

export function stagesOf(subscription: Subscription, day: CalendarDay): DeliveryStage[] {
  const windowStartsAt = windowStart(subscription, day);
  return [
    { status: ToBeDelivered, shipping: NotYetShipped, startsAt: subscription.placedAt },
    { status: Processing, shipping: NotYetShipped, startsAt: momentOf(day, '00:00') },
    { status: Pending, shipping: NotYetShipped, startsAt: cookingStart(subscription, day) },
    ...stagesAfterCooking.map(([status, shipping, minutes]) => ({
      status,
      shipping,
      startsAt: windowStartsAt + minutes * msPerMinute,
    })),
  ];
}

/** `Processing` only means that the day of the delivery has begun. While the kitchen cooks, the status is `Pending`. */
export const isBeforeCooking = (status: OrderStatus): boolean => status === ToBeDelivered || status === Processing;
