/*
 * Checks `summaryRows` with a table of orders. Each case lists changes to `plainOrder` and the
 * expected lines; the test merges the two, turns each resulting row into one line of text and
 * compares the whole list. A missing, additional or misplaced row therefore fails too.
 */
import { OrderStatus } from '../../../common/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { summaryRows } from './summary-rows.ts';

/**
 * The cast allows fields to be left out. Charges and discounts are undefined here, so their rows
 * are dropped and three remain.
 */
const plainOrder = {
  OrderSubtotal: '$ 10.00',
  OrderGrandTotal: '$ 10.00',
  AmountToPay: 10,
  AmountToPayString: '$ 10.00',
  PaymentMethod: 'Cash',
} as FoodDeliveryOrderDetail;
/**
 * Packed into a JSON array below, this gives one entry and so the "(1)" in the expected line. The
 * deposit's "no list" isn't JSON, so it gives no entries and no count.
 */
const packagingCharge = { TaxName: 'Boxes', TaxRate: 0, TaxTypeId: 5, TaxAmountString: '$ 1.00' };

/**
 * The last three cases cover `lastRow`. In the online case the order is still being processed, so
 * `PaymentMethodStatusId` alone marks it as paid. In the wallet case `AmountToPay` is undefined,
 * which differs from 0, so only the payment method keeps the label for the total.
 */
const cases: [string, Partial<FoodDeliveryOrderDetail>, string[]][] = [
  ['a plain order', {}, ['Order.SubTotal $ 10.00', 'Order.OrderTotal $ 10.00', 'Total $ 10.00']],
  [
    'everything at once',
    {
      CouponCodeName: 'SUB10',
      OrderSubTotalDiscount: '$ 2.00',
      DisplayTaxRates: true,
      Tax: '$ 0.50',
      PackagingCharges: '$ 1.00',
      PackagingChargesTaxRate: JSON.stringify([packagingCharge]),
      SecurityDeposit: '$ 3.00',
      SecurityDepositTaxRate: 'no list',
      OrderTotalDiscount: '$ 4.00',
      CashbackUsedAmount: 1,
      CashbackUsedAmountString: '$ 1.00',
      EWalletAmount: 5,
      EWalletAmountString: '$ 5.00',
    },
    [
      'Order.SubTotal $ 10.00',
      'ShoppingCart.Coupon (SUB10) - $ 2.00 saved',
      'admin.orders.fields.tax $ 0.50',
      'Admin.Orders.Fields.PackagingChargesInclTax $ 1.00 (1)',
      'Admin.Orders.Fields.SecurityDepositInclTax $ 3.00',
      'Order.OrderTotal $ 10.00',
      'ShoppingCart.Coupon (SUB10) - $ 4.00 saved',
      'checkout.cashback.used - $ 1.00 saved',
      'paid.via.EWallet - $ 5.00 saved',
      'Total $ 10.00',
    ],
  ],
  [
    'delivered and paid at the door',
    { orderStatusId: OrderStatus.Complete },
    ['Order.SubTotal $ 10.00', 'Order.OrderTotal $ 10.00', 'paid.via Cash $ 10.00'],
  ],
  [
    'paid online and on its way',
    { orderStatusId: OrderStatus.Processing, PaymentMethod: 'Online', PaymentMethodStatusId: 30 },
    ['Order.SubTotal $ 10.00', 'Order.OrderTotal $ 10.00', 'paid.via Online $ 10.00'],
  ],
  [
    'delivered and paid from the wallet',
    {
      orderStatusId: OrderStatus.Complete,
      AmountToPay: undefined,
      AmountToPayString: '$ 0.00',
      PaymentMethodSystemName: 'Payments.EWallet',
    },
    ['Order.SubTotal $ 10.00', 'Order.OrderTotal $ 10.00', 'Total $ 0.00'],
  ],
];

it.each(cases)('the summary of %s', (_name, order, lines) => {
  // Joins label, note, amount, number of parts and "saved", skipping empty pieces: a coupon row
  // becomes "ShoppingCart.Coupon (SUB10) - $ 2.00 saved". No-break spaces become plain ones, so
  // the expected lines can be typed normally.
  const rows = summaryRows({ ...plainOrder, ...order }).map(({ amount, breakdown, isDeduction, label, note }) => {
    const parts = breakdown?.entries.length ? `(${breakdown.entries.length})` : '';
    const name = label === 'ShoppingCart.Totals.NetPayableOrderTotal' ? 'Total' : label;
    return [name, note, amount, parts, isDeduction && 'saved'].filter(Boolean).join(' ').replaceAll('\u00a0', ' ');
  });
  expect(rows).toEqual(lines);
});
