/*
 * Checks the values and the order of the refund rows for a subscription and for an order.
 */
import type { CancellationPreview } from '../../../records/orders.ts';
import { refundRows } from './refund-rows.ts';

const preview = { RefundAmount: 72, TotalOrders: 12, DeliveredOrders: 3, UnDeliveredOrders: 7 } as CancellationPreview;

it('a subscription shows its deliveries, an order only the money', () => {
  const rows = (more: Partial<CancellationPreview>, isSubscription: boolean) =>
    refundRows({ ...preview, ...more }, isSubscription, '$ 6.00').map(({ value }) => value);
  // No row appears for the 0 cancelled deliveries. The refund of 72 takes only the currency from
  // '$ 6.00'.
  expect(rows({ CancelledOrders: 0, InProgressOrders: 2 }, true)).toEqual([12, 3, 2, 7, '$\u00a072.00']);
  expect(rows({ CancelledOrders: 0, InProgressOrders: 2 }, false)).toEqual(['$\u00a072.00']);
});
