/*
 * Turns a food order into the rows of its price summary, from the subtotal down to the amount to
 * pay. Every candidate row is either an object or a falsy value, and the end of the function drops
 * the falsy ones and the rows without an amount. The amounts shown are texts that the order
 * already contains, while its numbers decide whether a row appears or the delivery is free.
 */
import { DeliveryMethod } from '../../../common/enums.ts';
import { withMinus } from '../../../common/money.ts';
import { couponLabel, lastRow, type SummaryRow } from '../../../components/widgets/order-summary/summary-rows.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';

export function deliverySummary(order: FoodDeliveryOrderDetail, freeDeliveryText: string): SummaryRow[] {
  const { CouponCodeName: code, OrderInfo: info, PaymentMethod } = order;
  // An order without a delivery method counts as a home delivery.
  const isHomeDelivery = order.DeliveryMethodId !== DeliveryMethod.TakeAway;
  const taxes = {
    title: 'admin.orders.fields.edit.taxrates',
    entries: order.Taxes ?? [],
    firstTypeWithoutRate: Infinity,
  };
  // The discount on the total is shown even without a code, so it needs this general label. The
  // discount on the subtotal is shown only with a code.
  const coupon = code ? couponLabel(code) : { label: 'ShoppingCart.Coupon' };
  // Gives false for a null or empty amount, so callers needn't check the text themselves.
  const discountRow = (labelAndNote: { label: string; note?: string }, amount: string | null) =>
    !!amount && { ...labelAndNote, amount: withMinus(amount), isDeduction: true };
  // The rows appear in this order. In the last one, `lastRow` is spread after the note, so a note
  // of its own replaces the payment method in brackets.
  const rows: (SummaryRow | false)[] = [
    { label: 'Order.SubTotal', amount: order.OrderSubtotal },
    order.DisplayTaxRates && { label: 'admin.orders.fields.tax', amount: order.Tax, breakdown: taxes },
    isHomeDelivery &&
      !!info && {
        label: 'Checkout.deliverycharges.label.deliverycharges',
        amount: info.DeliveryCharges > 0 ? info.DeliveryChargesString : freeDeliveryText,
      },
    { label: 'Admin.Orders.Fields.PackagingChargesInclTax', amount: order.PackagingCharges },
    { label: 'Admin.Orders.Fields.SecurityDepositInclTax', amount: order.SecurityDeposit },
    !!code && discountRow(coupon, order.OrderSubTotalDiscount),
    { label: 'Order.OrderTotal', amount: order.OrderGrandTotal ?? '' },
    discountRow(coupon, order.OrderTotalDiscount),
    order.CashbackUsedAmount > 0 && discountRow({ label: 'checkout.cashback.used' }, order.CashbackUsedAmountString),
    order.EWalletAmount > 0 && discountRow({ label: 'paid.via.EWallet' }, order.EWalletAmountString),
    !!order.AmountToPay && { note: `(${PaymentMethod})`, ...lastRow(order) },
  ];
  // The second filter removes rows such as packaging charges that the order doesn't have. It tests
  // the text, so "$ 0.00" would stay.
  return rows.filter((row) => !!row).filter(({ amount }) => amount);
}
