import { msPerMinute } from '../../../src/common/durations.ts';
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OrderStatus, ShippingStatus } from '../../../src/common/enums.ts';
import { slots } from '../../data/subscriptions.ts';
import type { DeliveryStage } from '../orders/deliveries.ts';
import type { Subscription } from './subscriptions.ts';

const { Complete, InTransit, Pending, Processing, ReadyForDelivery, ToBeDelivered } = OrderStatus;
const { Delivered, NotYetShipped, OrderPickedUp, ReachedDropLocation, ReachedPickupLocation } = ShippingStatus;

/** What happens to a meal once it is cooked, in minutes from the beginning of the customer's window. */
const deliverySteps = [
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

/** Kitchens begin at nine, or an hour before an early window. From then on that day cannot be changed any more. */
export const cookingStart = (subscription: Pick<Subscription, 'slotId'>, day: CalendarDay): number =>
  Math.min(momentOf(day, '09:00'), windowStart(subscription, day) - 60 * msPerMinute);

/** When a day's meal will reach each of its stages. */
export function stagesOf(subscription: Subscription, day: CalendarDay): DeliveryStage[] {
  const windowStartsAt = windowStart(subscription, day);
  return [
    { status: ToBeDelivered, shipping: NotYetShipped, at: subscription.placedAt },
    { status: Processing, shipping: NotYetShipped, at: momentOf(day, '00:00') },
    { status: Pending, shipping: NotYetShipped, at: cookingStart(subscription, day) },
    ...deliverySteps.map(([status, shipping, minutes]) => ({
      status,
      shipping,
      at: windowStartsAt + minutes * msPerMinute,
    })),
  ];
}

/** Whether the kitchen has yet to begin. */
export const isNotStarted = (status: OrderStatus): boolean => status === ToBeDelivered || status === Processing;
