import { money } from '../../../common/money.ts';
import type { CancellationPreview } from '../../../records/orders.ts';

export interface RefundRow {
  /** The key of a label. */
  label: string;
  value: string | number;
}

/**
 * Returns the rows with the refund and, for a subscription, the numbers of deliveries. Of `price`, only the currency is
 * used.
 */
export function refundRows(preview: CancellationPreview, isSubscription: boolean, price: string): RefundRow[] {
  const { CancelledOrders, DeliveredOrders, InProgressOrders, RefundAmount, TotalOrders, UnDeliveredOrders } = preview;
  const deliveryRows: (RefundRow | false)[] = [
    { label: 'admin.salesreport.orderstatistics.fields.totalamount', value: TotalOrders },
    { label: 'account.customerorders.delivered.order', value: DeliveredOrders },
    CancelledOrders > 0 && { label: 'account.customerorders.cancelled.orders', value: CancelledOrders },
    InProgressOrders > 0 && { label: 'account.customerorders.inprogress.orders', value: InProgressOrders },
    { label: 'account.customerorders.undelivered.order', value: UnDeliveredOrders },
  ];
  const refund = { label: 'account.customerorders.refund.amount', value: money(RefundAmount, price) };
  return [...(isSubscription ? deliveryRows : []), refund].filter((row) => row !== false);
}
