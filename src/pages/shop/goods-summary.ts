import { less } from '../../common/money.ts';
import type { SummaryRow } from '../../components/widgets/order-summary/summary-rows.ts';
import type { OrderTotals } from '../../records/food-order.ts';
import { counted } from '../../utility/texts/counted.ts';

/** Finds a label's text. */
type Words = (key: string) => string;

const shipping = 'ShoppingCart.Totals.Shipping';
const atCheckout = 'ShoppingCart.Totals.CalculatedDuringCheckout';

const filled = (text: string, value: number | string) => text.replace('{0}', String(value));

function savings(totals: OrderTotals, words: Words): (SummaryRow | false)[] {
  const { OrderTotalDiscount, RedeemedRewardPoints: points, RedeemedRewardPointsAmount, SubTotalDiscount } = totals;
  const saving = (label: string, amount: string | null | undefined) =>
    !!amount && { label, amount: less(amount), isSaving: true };
  return [
    saving('ShoppingCart.Totals.SubTotalDiscount', SubTotalDiscount),
    saving('admin.orders.fields.edit.ordertotaldiscount', OrderTotalDiscount),
    points > 0 && {
      label: filled(words('ShoppingCart.Totals.RewardPoints'), points),
      amount: RedeemedRewardPointsAmount ? less(RedeemedRewardPointsAmount) : String(points),
      isSaving: true,
    },
  ];
}

const fee = ({ PaymentMethodAdditionalFee: amount }: OrderTotals) =>
  !!amount && { label: 'ShoppingCart.Totals.PaymentMethodAdditionalFee', amount };

const total = ({ OrderTotal }: OrderTotals, words: Words) => ({
  label: 'ShoppingCart.Totals.NetPayableOrderTotal',
  amount: OrderTotal || words(atCheckout),
});

const shown = (rows: (SummaryRow | false)[]) => rows.filter((row) => !!row);

/** What the goods in the cart cost, line by line. */
export function cartSummary(totals: OrderTotals, words: Words): SummaryRow[] {
  const { RequiresShipping, SelectedShippingMethod: method, WillEarnRewardPoints: points } = totals;
  const way = RequiresShipping
    ? { note: method ? `${words(`${shipping}.Method`)} ${method}` : '', amount: totals.Shipping ?? words(atCheckout) }
    : { amount: words(`${shipping}.NotRequired`) };
  return shown([
    { label: 'order.subtotal', amount: totals.SubTotal },
    !totals.HideShippingTotal && { label: shipping, isDelivery: true, ...way },
    totals.DisplayTax && { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '' },
    ...(totals.DisplayTaxRates ? totals.TaxRates : []).map(({ Rate, Value }) => ({
      label: filled(words('ShoppingCart.Totals.TaxRateLine'), Rate),
      amount: Value,
    })),
    fee(totals),
    ...savings(totals, words),
    points > 0 && {
      label: 'ShoppingCart.Totals.RewardPoints.WillEarn',
      amount: counted(words('ShoppingCart.Totals.RewardPoints.WillEarn.Point'), points),
    },
    total(totals, words),
  ]);
}

/** What is about to be ordered costs this. */
export function reviewSummary(totals: OrderTotals, shippingMethod: string | null, words: Words): SummaryRow[] {
  return shown([
    { label: 'shoppingcart.totals.netpayablesubtotal', amount: totals.SubTotal },
    !!shippingMethod && {
      label: shipping,
      note: `(${shippingMethod})`,
      amount: totals.Shipping ?? '',
      isDelivery: true,
    },
    { label: 'admin.orders.fields.tax', amount: totals.Tax ?? '' },
    fee(totals),
    ...savings(totals, words),
    total(totals, words),
  ]);
}
