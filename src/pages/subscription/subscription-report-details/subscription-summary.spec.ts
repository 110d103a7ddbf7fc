/*
 * Checks which rows a subscription's summary has, and in which order. Each case lays a few changed
 * fields over one basic plan and compares the labels, joined by spaces.
 */
import type { MealSubscription } from '../../../records/subscription.ts';
import { subscriptionSummary } from './subscription-summary.ts';

const tax = { TaxName: 'Food tax', TaxRate: 5, TaxTypeId: 1, TaxAmountString: '$ 0.00' };
/**
 * The fields left out are undefined, so the rows for charges, wallet and discount don't appear
 * unless a case adds them.
 */
const basePlan = {
  SubtotalExclTax: '$ 78.00',
  GrandTotal: '$ 78.00',
  GrandTotalValue: 78,
  AmountToPay: '$ 78.00',
  AmountToPayValue: 78,
} as MealSubscription;
/**
 * The wallet covers all 78, so 0 is left to pay. That differs from the grand total of 78, which
 * brings in the order total row.
 */
const fromWallet = { AmountToPay: '$ 0.00', AmountToPayValue: 0, Ewallet: '$ 78.00', EwalletValue: 78 };

it.each<[string, Partial<MealSubscription>, string]>([
  ['what is paid by card has no total of its own', {}, 'order.subtotal Total'],
  [
    'what the wallet has paid is taken off',
    fromWallet,
    'order.subtotal account.customerorders.ordertotal paid.via.EWallet Total',
  ],
  ['what costs nothing adds nothing up', { AmountToPay: '$ 0.00', AmountToPayValue: 0, EwalletValue: 0 }, 'Total'],
  [
    'a tax of 0 has no parts to open',
    { DisplayTaxRates: true, Tax: '$ 0.00', TaxValue: 0, Taxes: [tax] },
    'order.subtotal admin.orders.fields.tax Total',
  ],
])('%s', (_name, changes, lines) => {
  const rows = subscriptionSummary({ ...basePlan, ...changes });
  const names = rows.map(({ label }) => label.replace('ShoppingCart.Totals.NetPayableOrderTotal', 'Total'));
  expect(names.join(' ')).toBe(lines);
  // No case may offer a breakdown with entries, even the one that passes a tax rate, because its
  // TaxValue is 0.
  expect(rows.flatMap(({ breakdown }) => breakdown?.entries ?? [])).toEqual([]);
});
