/*
 * Runs a table of order statuses through `cancellationKind`, for a restaurant and a pharmacy, and
 * through `hasReached`, for five steps of an order.
 */
import { OrderStatus, ShopTypeEnum } from '../../common/enums.ts';
import type { ShopType } from '../../records/shell.ts';
import { hasReached, cancellationKind } from './order-rules.ts';

const { Cancelled, Complete, InTransit, Pending, Placed, ReadyForDelivery, ToBeDelivered } = OrderStatus;
const { Pharmacy, Restaurant } = ShopTypeEnum;

// Each row holds the status, the expected kind of cancellation for a restaurant and for a
// pharmacy, and the steps that count as reached.
it.each([
  [Placed, 'countdown', 'page', [Placed]],
  [Pending, undefined, 'page', [Placed, Pending]],
  [ReadyForDelivery, undefined, undefined, [Placed, Pending, ReadyForDelivery]],
  [Complete, undefined, undefined, [Placed, Pending, ReadyForDelivery, InTransit, Complete]],
  [Cancelled, undefined, undefined, [Placed]],
  [ToBeDelivered, undefined, undefined, [Placed]],
])('an order with status %i', (orderStatusId, restaurant, pharmacy, reached) => {
  const cancel = (Id: number, CanCancelOrder = true) =>
    cancellationKind({ CanCancelOrder, orderStatusId, ShopType: { Id } as ShopType });
  // The third call turns `CanCancelOrder` off, which must rule out cancelling at every status in
  // the table.
  expect([cancel(Restaurant), cancel(Pharmacy), cancel(Pharmacy, false)]).toEqual([restaurant, pharmacy, undefined]);
  const steps = [Placed, Pending, ReadyForDelivery, InTransit, Complete];
  // `Cancelled` and `ToBeDelivered` have index -1 in the sequence, which is raised to 0, so
  // `Placed` alone counts as reached.
  expect(steps.filter((status) => hasReached({ orderStatusId }, status))).toEqual(reached);
});
