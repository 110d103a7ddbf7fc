import { isZeroAmount, withMinus } from '../../../common/money.ts';
import type { SummaryRow } from '../../../components/widgets/order-summary/summary-rows.ts';
import type { CustomerOrderDetail } from '../../../records/orders.ts';

type OrderAmounts = Pick<
  CustomerOrderDetail,
  | 'OrderShipping'
  | 'OrderSubTotalDiscount'
  | 'OrderSubtotal'
  | 'OrderTotal'
  | 'OrderTotalDiscount'
  | 'RewardPointsAmount'
  | 'Tax'
>;

export function orderSummaryRows(order: OrderAmounts): SummaryRow[] {
  const discountRow = (label: string, amount: string | null | undefined) =>
    !!amount && { label, amount: withMinus(amount), isDeduction: true };
  const rows: (SummaryRow | false)[] = [
    { label: 'Order.SubTotal', amount: order.OrderSubtotal },
    discountRow('ShoppingCart.Totals.SubTotalDiscount', order.OrderSubTotalDiscount),
    !!order.OrderShipping &&
      !isZeroAmount(order.OrderShipping) && { label: 'Order.Shipping', amount: order.OrderShipping },
    !!order.Tax && { label: 'Order.Tax', amount: order.Tax },
    discountRow('admin.orders.fields.edit.ordertotaldiscount', order.OrderTotalDiscount),
    discountRow('Reward Points', order.RewardPointsAmount),
    { label: 'Total', amount: order.OrderTotal },
  ];
  return rows.filter((row) => !!row);
}
