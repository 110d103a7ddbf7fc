import { PaymentMethods } from '../../../common/app-constant.ts';
import { OrderStatus } from '../../../common/enums.ts';
import { withMinus } from '../../../common/money.ts';
import type { TaxSummary } from '../../../records/food-order.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';

export interface SummaryRow {
  /** The key of the row's label. */
  label: string;
  /** A text after the label. It isn't shown if the row has a `breakdown` with entries. */
  note?: string;
  amount: string;
  /** True for a delivery charge, which is shown as "Free" if it is zero. */
  isDelivery?: boolean;
  /** True if the amount is subtracted, such as a discount. */
  isDeduction?: boolean;
  /**
   * The charges that the amount consists of, and the title of their window. The tax rate is shown only for
   * charges whose `TaxTypeId` is below `firstTypeWithoutRate` (5 by default).
   */
  breakdown?: { title: string; entries: TaxSummary[]; firstTypeWithoutRate?: number };
}

/** Reads a list of charges, which the server sends as a JSON text. An unreadable text gives an empty list. */
export function parseCharges(text: string | null | undefined): TaxSummary[] {
  try {
    const list: unknown = JSON.parse(text || '[]');
    return Array.isArray(list) ? (list as TaxSummary[]) : [];
  } catch {
    return [];
  }
}

/** The label and note of a row for a coupon: "Coupon (SAVE10)". */
export const couponLabel = (code: string | null | undefined) => ({ label: 'ShoppingCart.Coupon', note: `(${code})` });

/**
 * The last row: the amount to pay. After the payment, the row says "Paid with" and the payment method, except for the
 * wallet, which has its own row.
 */
export function lastRow(order: FoodDeliveryOrderDetail): SummaryRow {
  const { AmountToPay, AmountToPayString: amount, PaymentMethod: note, PaymentMethodSystemName: method } = order;
  const isPaid = [order.orderStatusId, order.PaymentMethodStatusId].includes(OrderStatus.Complete);
  return isPaid && AmountToPay !== 0 && method !== PaymentMethods.EWallet
    ? { label: 'paid.via', note, amount }
    : { label: 'ShoppingCart.Totals.NetPayableOrderTotal', amount };
}

export function summaryRows(order: FoodDeliveryOrderDetail): SummaryRow[] {
  const { CouponCodeName: code } = order;
  const discountRow = (amount: string | null) =>
    !!amount && {
      ...(code ? couponLabel(code) : { label: 'admin.orders.fields.edit.ordertotaldiscount' }),
      amount: withMinus(amount),
      isDeduction: true,
    };
  const toBreakdown = (text: string) => ({ title: 'charges.breakup', entries: parseCharges(text) });
  const taxBreakdown = {
    title: 'admin.orders.fields.edit.taxrates',
    entries: order.Taxes ?? [],
    firstTypeWithoutRate: Infinity,
  };
  const rows: (SummaryRow | false)[] = [
    { label: 'Order.SubTotal', amount: order.OrderSubtotal },
    discountRow(order.OrderSubTotalDiscount),
    order.DisplayTaxRates && { label: 'admin.orders.fields.tax', amount: order.Tax, breakdown: taxBreakdown },
    {
      label: 'Admin.Orders.Fields.PackagingChargesInclTax',
      amount: order.PackagingCharges,
      breakdown: toBreakdown(order.PackagingChargesTaxRate),
    },
    {
      label: 'Admin.Orders.Fields.SecurityDepositInclTax',
      amount: order.SecurityDeposit,
      breakdown: toBreakdown(order.SecurityDepositTaxRate),
    },
    (order.OrderInfo?.DeliveryCharges ?? 0) > 0 && {
      label: 'Checkout.deliverycharges.label.deliverycharges',
      amount: order.OrderInfo!.DeliveryChargesString,
    },
    { label: 'Order.OrderTotal', amount: order.OrderGrandTotal ?? '' },
    discountRow(order.OrderTotalDiscount),
    !!order.RewardPointsAmount && {
      label: 'Reward Points',
      amount: withMinus(order.RewardPointsAmount),
      isDeduction: true,
    },
    order.CashbackUsedAmount > 0 && {
      label: 'checkout.cashback.used',
      amount: withMinus(order.CashbackUsedAmountString),
      isDeduction: true,
    },
    order.EWalletAmount > 0 && {
      label: 'paid.via.EWallet',
      amount: withMinus(order.EWalletAmountString),
      isDeduction: true,
    },
    lastRow(order),
  ];
  return rows.filter((row) => !!row).filter(({ amount }) => amount);
}
