/*
 * Checks the rows of both price summaries as plain lines of text. Each test lays its own fields
 * over `simpleTotals`, builds the rows with `fakeFindLabel` and flattens them with `rowTexts`, so
 * that a wrong order, a missing row and a wrong amount all fail the same comparison.
 */
import type { OrderTotals } from '../../records/food-order.ts';
import { cartSummary, finalSummary } from './goods-summary.ts';

/**
 * The points are missing here, hence the cast. Their rows stay away because `undefined > 0` is
 * false.
 */
const simpleTotals = {
  SubTotal: '$ 48.00',
  Tax: '$ 0.00',
  OrderTotal: '$ 48.00',
  TaxRates: [],
} as unknown as OrderTotals;
/**
 * Fills the optional rows. Both summaries are tested with it, which shows that the final one omits
 * tax rates and points to be earned even when they are there.
 */
const fullTotals: Partial<OrderTotals> = {
  RequiresShipping: true,
  SelectedShippingMethod: 'Standard',
  Shipping: '$ 4.90',
  DisplayTaxRates: true,
  TaxRates: [{ Rate: 5, Value: '$ 2.40' }],
  PaymentMethodAdditionalFee: '$ 1.00',
  SubTotalDiscount: '$ 3.00',
  OrderTotalDiscount: '$ 2.00',
  RedeemedRewardPoints: 200,
  RedeemedRewardPointsAmount: '$ 10.00',
  WillEarnRewardPoints: 41,
};
/**
 * Returns the key without its prefix in place of a translation. Keys with `Rate` or `Point` also
 * get a `{0}`, so that inserted numbers become visible: `TaxRateLine {0}` with a rate of 5 ends as
 * `TaxRateLine 5`.
 */
const fakeFindLabel = (key: string) =>
  `${key.replace('ShoppingCart.Totals.', '')}${/Rate|Point/.test(key) ? ' {0}' : ''}`;
/**
 * Joins label, note and amount, skipping empty ones. Non-breaking spaces become ordinary ones, so
 * that the expected lines can be typed normally.
 */
const rowTexts = (rows: ReturnType<typeof cartSummary>) =>
  rows.map(({ amount, label, note }) =>
    [label.replace('ShoppingCart.Totals.', ''), note, amount].filter(Boolean).join(' ').replaceAll('\u00a0', ' '),
  );

it.each<[string, Partial<OrderTotals>, string[]]>([
  [
    'goods that need no delivery',
    { RequiresShipping: false },
    ['order.subtotal $ 48.00', 'Shipping Shipping.NotRequired', 'NetPayableOrderTotal $ 48.00'],
  ],
  [
    'what only the checkout knows',
    { RequiresShipping: true, Shipping: null, OrderTotal: null },
    ['order.subtotal $ 48.00', 'Shipping CalculatedDuringCheckout', 'NetPayableOrderTotal CalculatedDuringCheckout'],
  ],
  [
    'everything at once',
    fullTotals,
    [
      'order.subtotal $ 48.00',
      'Shipping Shipping.Method Standard $ 4.90',
      'TaxRateLine 5 $ 2.40',
      'PaymentMethodAdditionalFee $ 1.00',
      'SubTotalDiscount - $ 3.00',
      'admin.orders.fields.edit.ordertotaldiscount - $ 2.00',
      'RewardPoints 200 - $ 10.00',
      'RewardPoints.WillEarn RewardPoints.WillEarn.Point 41',
      'NetPayableOrderTotal $ 48.00',
    ],
  ],
])('the cart’s summary: %s', (_name, totals, lines) => {
  expect(rowTexts(cartSummary({ ...simpleTotals, ...totals }, fakeFindLabel))).toEqual(lines);
});

it('the review leaves nothing out that the total contains', () => {
  expect(rowTexts(finalSummary({ ...simpleTotals, ...fullTotals }, 'Standard', fakeFindLabel))).toEqual([
    'shoppingcart.totals.netpayablesubtotal $ 48.00',
    'Shipping (Standard) $ 4.90',
    'admin.orders.fields.tax $ 0.00',
    'PaymentMethodAdditionalFee $ 1.00',
    'SubTotalDiscount - $ 3.00',
    'admin.orders.fields.edit.ordertotaldiscount - $ 2.00',
    'RewardPoints 200 - $ 10.00',
    'NetPayableOrderTotal $ 48.00',
  ]);
});
