/*
 * Turns the totals of an order into the rows of a price summary, one function for the cart and one
 * for the end of the checkout. Both list their rows in display order, write `false` for a row that
 * doesn't apply and let `visibleRows` drop those. Fees, deductions and the total come from shared
 * helpers, so a change there affects both summaries. A label is usually a key, but finished text
 * where a number had to be filled in.
 */
import { withMinus } from '../../common/money.ts';
import type { SummaryRow } from '../../components/widgets/order-summary/summary-rows.ts';
import type { OrderTotals } from '../../records/food-order.ts';
import { withCount } from '../../utility/texts/with-count.ts';

type FindLabel = (key: string) => string;

const shippingLabel = 'ShoppingCart.Totals.Shipping';
const calculatedAtCheckoutLabel = 'ShoppingCart.Totals.CalculatedDuringCheckout';

/**
 * Replaces only the first `{0}`. A text without it comes back unchanged, and the number isn't
 * shown.
 */
const fillPlaceholder = (text: string, value: number | string) => text.replace('{0}', String(value));

function deductionRows(totals: OrderTotals, findLabel: FindLabel): (SummaryRow | false)[] {
  const { OrderTotalDiscount, RedeemedRewardPoints: points, RedeemedRewardPointsAmount, SubTotalDiscount } = totals;
  // Gives `false` for a null, missing or empty amount, so that no row without a value appears.
  const deductionRow = (label: string, amount: string | null | undefined) =>
    !!amount && { label, amount: withMinus(amount), isDeduction: true };
  // The row for points depends on their number, not on their value in money. 200 points worth `$
  // 10.00` give that amount with a minus; without an amount, the row shows 200 itself.
  return [
    deductionRow('ShoppingCart.Totals.SubTotalDiscount', SubTotalDiscount),
    deductionRow('admin.orders.fields.edit.ordertotaldiscount', OrderTotalDiscount),
    points > 0 && {
      label: fillPlaceholder(findLabel('ShoppingCart.Totals.RewardPoints'), points),
      amount: RedeemedRewardPointsAmount ? withMinus(RedeemedRewardPointsAmount) : String(points),
      isDeduction: true,
    },
  ];
}

const paymentFeeRow = ({ PaymentMethodAdditionalFee: amount }: OrderTotals) =>
  !!amount && { label: 'ShoppingCart.Totals.PaymentMethodAdditionalFee', amount };

/**
 * The total has a row even when it isn't known yet. `||` makes an empty string count as unknown
 * too, like null.
 */
const totalRow = ({ OrderTotal }: OrderTotals, findLabel: FindLabel) => ({
  label: 'ShoppingCart.Totals.NetPayableOrderTotal',
  amount: OrderTotal || findLabel(calculatedAtCheckoutLabel),
});

/**
 * TypeScript infers from this test that no `false` is left, which the return type of both
 * summaries relies on.
 */
const visibleRows = (rows: (SummaryRow | false)[]) => rows.filter((row) => !!row);

export function cartSummary(totals: OrderTotals, findLabel: FindLabel): SummaryRow[] {
  const { RequiresShipping, SelectedShippingMethod: method, WillEarnRewardPoints: points } = totals;
  // Goods that need no delivery get a text instead of a price. Otherwise a null price becomes the
  // hint that it is calculated at the checkout, while an empty string is kept, because `??` only
  // replaces null and undefined.
  const shippingRow = RequiresShipping
    ? {
        note: method ? `${findLabel(`${shippingLabel}.Method`)} ${method}` : '',
        amount: totals.Shipping ?? findLabel(calculatedAtCheckoutLabel),
      }
    : { amount: findLabel(`${shippingLabel}.NotRequired`) };
  // Tax can appear as one sum, as one row for each rate, as both or not at all, depending on two
  // independent flags. The expected rows in the tests fix this order.
  return visibleRows([
    { label: 'order.subtotal', amount: totals.SubTotal },
    !totals.HideShippingTotal && { label: shippingLabel, isDelivery: true, ...shippingRow },
    totals.DisplayTax && { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '' },
    ...(totals.DisplayTaxRates ? totals.TaxRates : []).map(({ Rate, Value }) => ({
      label: fillPlaceholder(findLabel('ShoppingCart.Totals.TaxRateLine'), Rate),
      amount: Value,
    })),
    paymentFeeRow(totals),
    ...deductionRows(totals, findLabel),
    points > 0 && {
      label: 'ShoppingCart.Totals.RewardPoints.WillEarn',
      amount: withCount(findLabel('ShoppingCart.Totals.RewardPoints.WillEarn.Point'), points),
    },
    totalRow(totals, findLabel),
  ]);
}

/** Returns the rows of the price summary on the last page of the checkout. */
export function finalSummary(totals: OrderTotals, shippingMethod: string | null, findLabel: FindLabel): SummaryRow[] {
  // Unlike in the cart, the tax row doesn't depend on a flag, and the shipping row depends on
  // whether a method is given. Points still to be earned are left out because they don't change
  // the price.
  return visibleRows([
    { label: 'shoppingcart.totals.netpayablesubtotal', amount: totals.SubTotal },
    !!shippingMethod && {
      label: shippingLabel,
      note: `(${shippingMethod})`,
      amount: totals.Shipping ?? '',
      isDelivery: true,
    },
    { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '' },
    paymentFeeRow(totals),
    ...deductionRows(totals, findLabel),
    totalRow(totals, findLabel),
  ]);
}
