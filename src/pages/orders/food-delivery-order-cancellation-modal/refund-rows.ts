import { money } from '../../../common/money.ts';
import type { CancellationPreview } from '../../../records/orders.ts';

export interface RefundRow {
  /** The key of a label. */
  label: string;
  value: string | number;
}

/**
 * The lines of the refund; for a subscription also how many deliveries were made. `paid` is any amount of the order,
 * from which the currency is taken.
 */
export function refundRows(preview: CancellationPreview, isSubscription: boolean, paid: string): RefundRow[] {
  const { CancelledOrders, DeliveredOrders, InProgressOrders, RefundAmount, TotalOrders, UnDeliveredOrders } = preview;
  const deliveries: (RefundRow | false)[] = [
    { label: 'admin.salesreport.orderstatistics.fields.totalamount', value: TotalOrders },
    { label: 'account.customerorders.delivered.order', value: DeliveredOrders },
    CancelledOrders > 0 && { label: 'account.customerorders.cancelled.orders', value: CancelledOrders },
    InProgressOrders > 0 && { label: 'account.customerorders.inprogress.orders', value: InProgressOrders },
    { label: 'account.customerorders.undelivered.order', value: UnDeliveredOrders },
  ];
  const refund = { label: 'account.customerorders.refund.amount', value: money(RefundAmount, paid) };
  return [...(isSubscription ? deliveries : []), refund].filter((row) => row !== false);
}
