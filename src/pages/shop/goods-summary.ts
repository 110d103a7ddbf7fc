import { withMinus } from '../../common/money.ts';
import type { SummaryRow } from '../../components/widgets/order-summary/summary-rows.ts';
import type { OrderTotals } from '../../records/food-order.ts';
import { withCount } from '../../utility/texts/with-count.ts';

/** Returns the text of a label by its key. */
type FindLabel = (key: string) => string;

const shipping = 'ShoppingCart.Totals.Shipping';
const calculatedAtCheckout = 'ShoppingCart.Totals.CalculatedDuringCheckout';

const fillIn = (text: string, value: number | string) => text.replace('{0}', String(value));

function savings(totals: OrderTotals, findLabel: FindLabel): (SummaryRow | false)[] {
  const { OrderTotalDiscount, RedeemedRewardPoints: points, RedeemedRewardPointsAmount, SubTotalDiscount } = totals;
  const saving = (label: string, amount: string | null | undefined) =>
    !!amount && { label, amount: withMinus(amount), isSaving: true };
  return [
    saving('ShoppingCart.Totals.SubTotalDiscount', SubTotalDiscount),
    saving('admin.orders.fields.edit.ordertotaldiscount', OrderTotalDiscount),
    points > 0 && {
      label: fillIn(findLabel('ShoppingCart.Totals.RewardPoints'), points),
      amount: RedeemedRewardPointsAmount ? withMinus(RedeemedRewardPointsAmount) : String(points),
      isSaving: true,
    },
  ];
}

const fee = ({ PaymentMethodAdditionalFee: amount }: OrderTotals) =>
  !!amount && { label: 'ShoppingCart.Totals.PaymentMethodAdditionalFee', amount };

const total = ({ OrderTotal }: OrderTotals, findLabel: FindLabel) => ({
  label: 'ShoppingCart.Totals.NetPayableOrderTotal',
  amount: OrderTotal || findLabel(calculatedAtCheckout),
});

const visibleRows = (rows: (SummaryRow | false)[]) => rows.filter((row) => !!row);

/** The lines of the cart's summary. */
export function cartSummary(totals: OrderTotals, findLabel: FindLabel): SummaryRow[] {
  const { RequiresShipping, SelectedShippingMethod: method, WillEarnRewardPoints: points } = totals;
  const shippingRow = RequiresShipping
    ? {
        note: method ? `${findLabel(`${shipping}.Method`)} ${method}` : '',
        amount: totals.Shipping ?? findLabel(calculatedAtCheckout),
      }
    : { amount: findLabel(`${shipping}.NotRequired`) };
  return visibleRows([
    { label: 'order.subtotal', amount: totals.SubTotal },
    !totals.HideShippingTotal && { label: shipping, isDelivery: true, ...shippingRow },
    totals.DisplayTax && { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '' },
    ...(totals.DisplayTaxRates ? totals.TaxRates : []).map(({ Rate, Value }) => ({
      label: fillIn(findLabel('ShoppingCart.Totals.TaxRateLine'), Rate),
      amount: Value,
    })),
    fee(totals),
    ...savings(totals, findLabel),
    points > 0 && {
      label: 'ShoppingCart.Totals.RewardPoints.WillEarn',
      amount: withCount(findLabel('ShoppingCart.Totals.RewardPoints.WillEarn.Point'), points),
    },
    total(totals, findLabel),
  ]);
}

/** The lines of the summary on the last page of the checkout. */
export function reviewSummary(totals: OrderTotals, shippingMethod: string | null, findLabel: FindLabel): SummaryRow[] {
  return visibleRows([
    { label: 'shoppingcart.totals.netpayablesubtotal', amount: totals.SubTotal },
    !!shippingMethod && {
      label: shipping,
      note: `(${shippingMethod})`,
      amount: totals.Shipping ?? '',
      isDelivery: true,
    },
    { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '' },
    fee(totals),
    ...savings(totals, findLabel),
    total(totals, findLabel),
  ]);
}
