/*
 * Checks the amounts and notes of the summary by joining the rows of each order into one line of
 * text. Labels aren't compared.
 */
import { DeliveryMethod, OrderStatus } from '../../../common/enums.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { deliverySummary } from './delivery-summary.ts';

/**
 * There is no delivery method here, which `deliverySummary` treats as a home delivery.
 */
const baseOrder = {
  OrderSubtotal: '$ 6.50',
  OrderInfo: { DeliveryCharges: 0, DeliveryChargesString: '$ 0.00' },
  OrderGrandTotal: '$ 6.50',
  PaymentMethod: 'Cash',
  AmountToPay: 6.5,
  AmountToPayString: '$ 6.50',
} as FoodDeliveryOrderDetail;

// Each case overrides some fields of the base order. In the last one, the discount on the subtotal
// gets no row because there is no coupon code, and the charge of 0.6 is above 0, so its text
// replaces "Free".
it.each<[string, Partial<FoodDeliveryOrderDetail>, string]>([
  ['to be paid at the door', {}, '$ 6.50 | Free | $ 6.50 | (Cash) $ 6.50'],
  ['delivered', { orderStatusId: OrderStatus.Complete }, '$ 6.50 | Free | $ 6.50 | Cash $ 6.50'],
  ['fetched, and paid before', { DeliveryMethodId: DeliveryMethod.TakeAway, AmountToPay: 0 }, '$ 6.50 | $ 6.50'],
  [
    'with a discount that no coupon explains',
    { OrderSubTotalDiscount: '$ 1.00', OrderInfo: { DeliveryCharges: 0.6, DeliveryChargesString: '$ 0.60' } },
    '$ 6.50 | $ 0.60 | $ 6.50 | (Cash) $ 6.50',
  ],
])('the summary of a delivery %s', (_name, order, lines) => {
  const rows = deliverySummary({ ...baseOrder, ...order }, 'Free');
  expect(rows.map(({ amount, note }) => [note, amount].filter(Boolean).join(' ')).join(' | ')).toBe(lines);
});
