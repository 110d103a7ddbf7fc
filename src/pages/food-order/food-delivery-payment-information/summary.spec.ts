import { DiscountType } from '../../../common/enums.ts';
import { money } from '../../../common/money.ts';
import { orderCost, splitPayment } from '../../../components/widgets/payment/order-payment.ts';
import type { OrderTotals } from '../../../records/food-order.ts';
import { checkoutSummary } from './summary.ts';

const { AssignedToOrderSubTotal, AssignedToOrderTotal } = DiscountType;
const amountIn = (text: string) => Number(text.replace(/[^\d.-]/g, ''));

it.each<[string, DiscountType | 0, number]>([
  ['nothing', 0, 0],
  ['a discount that needs no coupon', 0, 50],
  ['a coupon on the total', AssignedToOrderTotal, 50],
  ['a coupon on the sub-total, which the total contains', AssignedToOrderSubTotal, 50],
])('every amount between the total and what is to pay has its line: %s', (_case, type, discount) => {
  const totals = {
    OrderGrandTotal: '$ 500.00',
    OrderGrandTotalAmount: 500,
    OrderTotalDiscountAmount: discount,
    PackagingChargesTotal: null,
  } as OrderTotals;
  const wallet = { EwalletBalance: 120, MaximumPayAmount: 0 };
  const paid = splitPayment({ priceAfterCoupon: orderCost(totals, type), wallet, isWalletUsed: true });
  const price = (amount: number) => money(amount, '$');
  const rows = checkoutSummary({ totals, payment: paid, coupon: { code: 'FEAST', type }, price });
  const [total, ...rest] = rows.slice(rows.findIndex(({ amount }) => amount === totals.OrderGrandTotal));
  const toPay = rest.pop()!;
  const sum = rest.reduce((left, { amount }) => left + amountIn(amount), amountIn(total.amount));
  expect(sum).toBe(amountIn(toPay.amount));
});
