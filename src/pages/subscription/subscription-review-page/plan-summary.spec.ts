import { DiscountType } from '../../../common/enums.ts';
import { money } from '../../../common/money.ts';
import { orderCost, splitPayment } from '../../../components/widgets/payment/order-payment.ts';
import type { OrderTotals } from '../../../records/food-order.ts';
import { planSummary } from './plan-summary.ts';

const { AssignedToOrderSubTotal, AssignedToOrderTotal, AssignedToShipping } = DiscountType;
const taxes = [{ TaxName: 'Service tax', TaxRate: 5, TaxTypeId: 5, TaxAmountString: '$ 0.15' }];
const plain = {
  SubTotal: '$ 50.00',
  SubTotalAmount: 50,
  OrderGrandTotal: '$ 50.00',
  OrderGrandTotalAmount: 50,
  OrderTotalDiscountAmount: 0,
} as OrderTotals;
const onTotal = { OrderTotalDiscount: '$ 10.00', OrderTotalDiscountAmount: 10 };

it.each<[string, DiscountType | 0, Partial<OrderTotals>, boolean, string[]]>([
  ['nothing else', 0, {}, false, ['subtotal $ 50.00', 'NetPayableOrderTotal $ 50.00']],
  [
    'a coupon on the sub-total, a tax and a delivery with its own',
    AssignedToOrderSubTotal,
    {
      SubTotalDiscount: '$ 5.00',
      DisplayTaxRates: true,
      Tax: '$ 2.00',
      Taxes: taxes,
      DeliveryChargesTotal: '$ 3.15',
      DeliveryChargesTaxRateInfo: taxes,
    },
    false,
    [
      'subtotal $ 50.00',
      'Coupon - (SAVE) Saved $ 5.00',
      'tax $ 2.00 (rates below Infinity)',
      'charges $ 3.15 (rates below 7)',
      'NetPayableOrderTotal $ 50.00',
    ],
  ],
  [
    'a coupon on the total, and the wallet',
    AssignedToOrderTotal,
    onTotal,
    true,
    [
      'subtotal $ 50.00',
      'ordertotal $ 50.00',
      'Coupon - (SAVE) Saved $ 10.00',
      'EWallet - $ 30.00',
      'NetPayableOrderTotal $ 10.00',
    ],
  ],
  [
    'a coupon on the delivery',
    AssignedToShipping,
    onTotal,
    false,
    ['subtotal $ 50.00', 'ordertotal $ 50.00', 'Coupon - (SAVE) Saved $ 10.00', 'NetPayableOrderTotal $ 40.00'],
  ],
])('a plan with %s', (_name, type, given, isWalletUsed, lines) => {
  const totals = { ...plain, ...given };
  const wallet = { EwalletBalance: 30, MaximumPayAmount: 0 };
  const rows = planSummary({
    totals,
    payment: splitPayment({ priceAfterCoupon: orderCost(totals, type), wallet, isWalletUsed }),
    coupon: { code: type ? 'SAVE' : '', type },
    formatPrice: (amount) => money(amount, '$'),
    findLabel: () => 'Saved',
  });
  const read = rows.map(({ amount, breakdown, label, note }) => {
    const rates = breakdown?.entries.length ? `(rates below ${breakdown.firstTypeWithoutRate})` : '';
    return [label.split('.').at(-1), note, amount, rates].filter(Boolean).join(' ').replaceAll('\u00a0', ' ');
  });
  expect(read).toEqual(lines);
});
