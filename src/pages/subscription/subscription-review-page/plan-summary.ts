import { DiscountType } from '../../../common/enums.ts';
import { withMinus } from '../../../common/money.ts';
import type { SummaryRow } from '../../../components/widgets/order-summary/summary-rows.ts';
import type { Payment } from '../../../components/widgets/payment/order-payment.ts';
import type { OrderTotals, TaxSummary } from '../../../records/food-order.ts';

interface SummaryInput {
  totals: OrderTotals;
  payment: Payment;
  coupon: { code: string; type: DiscountType | 0 };
  formatPrice: (amount: number) => string;
  /** Returns the text of a label key. */
  findLabel: (key: string) => string;
}

/** A part of the delivery charge has no tax rate if its `TaxTypeId` is this number or a higher one. */
const firstDeliveryTaxTypeWithoutRate = 7;

function chargeRow(
  label: string,
  amount: string | null | undefined,
  entries: TaxSummary[] = [],
  firstTaxTypeWithoutRate?: number,
): SummaryRow {
  const breakdown = { title: 'charges.breakup', entries, firstTypeWithoutRate: firstTaxTypeWithoutRate };
  return { label, amount: amount ?? '', breakdown };
}

/** Returns the rows of the price summary. The last row is the amount to pay. */
export function planSummary({ coupon, findLabel, formatPrice, payment, totals }: SummaryInput): SummaryRow[] {
  const isOnSubTotal = coupon.type === DiscountType.AssignedToOrderSubTotal;
  const discountRow = (amount: string | null) =>
    !!coupon.code &&
    !!amount && {
      label: 'ShoppingCart.Coupon',
      note: `- (${coupon.code})`,
      amount: `${findLabel('ShoppingCart.Coupon.you.saved')} ${amount}`,
      isDeduction: true,
    };
  const totalDiscountRow = !isOnSubTotal && discountRow(totals.OrderTotalDiscount);
  const taxBreakdown = {
    title: 'admin.orders.fields.edit.taxrates',
    entries: totals.Taxes,
    firstTypeWithoutRate: Infinity,
  };
  const rows: (SummaryRow | false)[] = [
    { label: 'order.subtotal', amount: totals.SubTotalAmount > 0 ? totals.SubTotal : formatPrice(0) },
    isOnSubTotal && discountRow(totals.SubTotalDiscount),
    totals.DisplayTaxRates && { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '', breakdown: taxBreakdown },
    !!totals.DeliveryChargesTotal && {
      ...chargeRow(
        'subscription.delivery.charges',
        totals.DeliveryChargesTotal,
        totals.DeliveryChargesTaxRateInfo,
        firstDeliveryTaxTypeWithoutRate,
      ),
      isDelivery: true,
    },
    !!totals.PackagingChargesEnabled &&
      chargeRow(
        'admin.configuration.settings.shoptype.packagingcharges',
        totals.PackagingChargesTotal,
        totals.PackagingChargesTaxRateInfo,
      ),
    totals.SecurityDepositEnabled &&
      chargeRow(
        'admin.configuration.settings.shoptype.securitydeposit',
        totals.SecurityDepositTotal,
        totals.SecurityDepositTaxRateInfo,
      ),
    (payment.walletPart > 0 || !!totalDiscountRow) && {
      label: 'account.customerorders.ordertotal',
      amount: totals.OrderGrandTotal ?? '',
    },
    totalDiscountRow,
    payment.walletPart > 0 && {
      label: 'paid.via.EWallet',
      amount: withMinus(formatPrice(payment.walletPart)),
      isDeduction: true,
    },
    { label: 'ShoppingCart.Totals.NetPayableOrderTotal', amount: formatPrice(payment.toPay) },
  ];
  return rows.filter((row) => !!row);
}
