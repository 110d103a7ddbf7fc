/*
 * Sums up a subscription right after the purchase, with its status taken from the payment and its
 * dates from the planned deliveries.
 */
import { OrderStatus, SubscriptionType } from '../../../src/common/enums.ts';
import type { PlacedSubscription } from '../../../src/records/subscription.ts';
import { formatDay, type LanguageId } from '../../texts.ts';
import { online } from '../food-order/payment-methods.ts';
import type { Market } from '../market.ts';
import type { Subscription } from './subscriptions.ts';

/** A new subscription, as the page after the purchase needs it. */
export function placedSubscription(
  { subscriptions }: Market,
  subscription: Subscription,
  language: LanguageId,
): PlacedSubscription {
  const { dish, id, isTrial, payment } = subscription;
  const days = subscriptions.deliveryDays(subscription);
  // Needs at least one delivery day. With a single one, the start and end are the same.
  const [first, last] = [days[0], days.at(-1)!].map((day) => formatDay(day, language));
  // Only an unpaid online payment leaves the status pending. With another method, the subscription
  // counts as placed before any money has arrived.
  return {
    Id: id,
    InvoiceNo: String(id),
    StatusId: payment.isPaid || payment.method !== online.name ? OrderStatus.Placed : OrderStatus.Pending,
    SubscriptionTypeId: isTrial ? SubscriptionType.FreeTrial : SubscriptionType.Subscription,
    StartDate: first,
    StartDateLocal: first,
    EndDate: last,
    Product: { Name: dish.name },
  };
}
