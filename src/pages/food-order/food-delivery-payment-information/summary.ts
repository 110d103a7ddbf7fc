import { DiscountType } from '../../../common/enums.ts';
import { withMinus } from '../../../common/money.ts';
import { couponLabel, type SummaryRow } from '../../../components/widgets/order-summary/summary-rows.ts';
import type { Payment } from '../../../components/widgets/payment/order-payment.ts';
import type { OrderTotals } from '../../../records/food-order.ts';

const { AssignedToOrderSubTotal, AssignedToOrderTotal } = DiscountType;

interface SummaryInput {
  totals: OrderTotals;
  payment: Payment;
  coupon: { code: string | null | undefined; type: DiscountType | 0 };
  price: (amount: number) => string;
}

/** Returns the rows of the price summary at the checkout. `summaryRows()` returns those of a placed order. */
export function checkoutSummary({ coupon, payment, price, totals }: SummaryInput): SummaryRow[] {
  const discountRow = (type: DiscountType, amount = 0) =>
    amount > 0 && {
      ...(coupon.type === type ? couponLabel(coupon.code) : { label: 'admin.orders.fields.edit.ordertotaldiscount' }),
      amount: withMinus(price(amount)),
      isDeduction: true,
    };
  const chargeRow = (label: string, amountText: string | null, amount: number, entries: OrderTotals['Taxes'] = []) => ({
    label,
    amount: amountText ?? '',
    breakdown: amount > 0 && entries.length ? { title: 'charges.breakup', entries } : undefined,
  });
  const taxBreakdown = {
    title: 'admin.orders.fields.edit.taxrates',
    entries: totals.Taxes ?? [],
    firstTypeWithoutRate: Infinity,
  };
  const rows: (SummaryRow | false)[] = [
    { label: 'order.subtotal', amount: totals.SubTotal },
    discountRow(AssignedToOrderSubTotal, totals.SubTotalDiscountAmount),
    totals.DisplayTaxRates && { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '', breakdown: taxBreakdown },
    !!totals.PackagingChargesTotal &&
      chargeRow(
        'Admin.Orders.Fields.PackagingChargesInclTax',
        totals.PackagingChargesTotal,
        totals.PackagingChargesTotalAmount,
        totals.PackagingChargesTaxRateInfo,
      ),
    totals.SecurityDepositEnabled &&
      chargeRow(
        'admin.configuration.settings.shoptype.securitydeposit',
        totals.SecurityDepositTotal,
        totals.SecurityDepositTotalAmount,
        totals.SecurityDepositTaxRateInfo,
      ),
    !!totals.OrderGrandTotal && { label: 'account.customerorders.ordertotal', amount: totals.OrderGrandTotal },
    coupon.type !== AssignedToOrderSubTotal && discountRow(AssignedToOrderTotal, totals.OrderTotalDiscountAmount),
    payment.cashbackUsed > 0 && {
      label: 'checkout.cashback.used',
      amount: withMinus(price(payment.cashbackUsed)),
      isDeduction: true,
    },
    payment.walletPart > 0 && {
      label: 'paid.via.EWallet',
      amount: withMinus(price(payment.walletPart)),
      isDeduction: true,
    },
    { label: 'ShoppingCart.Totals.NetPayableOrderTotal', amount: price(payment.toPay) },
  ];
  return rows.filter((row) => !!row);
}
