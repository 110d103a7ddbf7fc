import { money } from '../../../common/money.ts';
import type { CancellationPreview } from '../../../records/orders.ts';

export interface RefundRow {
  /** A label's key. */
  label: string;
  value: string | number;
}

/** What comes back and, for a subscription, for which deliveries. `paid` is an amount of the order: it has the currency. */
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
