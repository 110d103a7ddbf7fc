/*
 * Checks the coupon rules with partial records: which coupons are disabled and with what note,
 * which fit a delivery method, and how the text search goes through nested fields. In the table,
 * the last column gives the expected note and state at once, as null stands for a usable coupon.
 */
import { DeliveryMethod, DiscountType } from '../../../common/enums.ts';
import type { CouponcodeDetails } from '../../../records/food-order.ts';
import { contains, offeredCoupons, type CouponOrder } from './coupon-rules.ts';

const { HomeDelivery, TakeAway } = DeliveryMethod;
const { AssignedToCategories, AssignedToOrderSubTotal: onSubTotal, AssignedToOrderTotal: onTotal } = DiscountType;

/**
 * Delivery method 0 passes the filter for any order, so the one coupon of a table row is still
 * there to be checked.
 */
const coupon = (fields: object) => ({ DeliveryMethodId: 0, MinOrderSubTotal: null, ...fields }) as CouponcodeDetails;
/**
 * `SubTotal` only lends its currency sign to the note. The sums use the numeric amounts, so "$
 * 1.00" needn't match them.
 */
const order = (SubTotalAmount: number, OrderTotalAmount = 0, cashBackUsedAmount?: number): CouponOrder => ({
  deliveryMethodId: HomeDelivery,
  orderTotal: { SubTotal: '$ 1.00', SubTotalAmount, OrderTotalAmount },
  cashBackUsedAmount,
});

// A total of 420 with 20 of cashback counts as 400, which is 100.00 short of 500. The same total
// with unknown cashback gives no note.
it.each<[string, object, CouponOrder, string | null]>([
  ['350 of 500', { DiscountTypeId: onSubTotal, MinOrderSubTotal: 500 }, order(350), 'Spend $ 150.00 more'],
  ['349.90 of 500', { DiscountTypeId: onSubTotal, MinOrderSubTotal: 500 }, order(349.9), 'Spend $ 150.10 more'],
  ['the minimum itself', { DiscountTypeId: onSubTotal, MinOrderSubTotal: 500 }, order(500), null],
  [
    'a total without cashback',
    { DiscountTypeId: onTotal, MinOrderTotal: 500 },
    order(0, 420, 20),
    'Spend $ 100.00 more',
  ],
  ['a total that is reached', { DiscountTypeId: onTotal, MinOrderTotal: 500 }, order(0, 500, 0), null],
  ['a total with unknown cashback', { DiscountTypeId: onTotal, MinOrderTotal: 500 }, order(0, 420), null],
  ['the minimum of another scope', { DiscountTypeId: onSubTotal, MinOrderTotal: 500 }, order(10, 10, 0), null],
  [
    'minimums of a coupon for categories',
    { DiscountTypeId: AssignedToCategories, MinOrderSubTotal: 500, MinOrderTotal: 500 },
    order(10, 10, 0),
    null,
  ],
  ['an order without totals', { DiscountTypeId: onSubTotal, MinOrderSubTotal: 500 }, { deliveryMethodId: 0 }, null],
])('disables a coupon below its minimum and says how much is missing: %s', (_case, fields, couponOrder, note) => {
  const [offered] = offeredCoupons([coupon(fields)], couponOrder, 'Spend {0} more');
  // The real note has a no-break space after the currency sign. The table is written with a plain
  // one, which is exchanged here.
  const written = note?.replace('$ ', '$\u00a0') ?? null;
  expect(offered).toEqual({ ...coupon(fields), IsDisabled: note !== null, DiscountNote: written });
});

it('offers the coupons for the delivery method and those for any', () => {
  const coupons = [TakeAway, 0, HomeDelivery, null].map((DeliveryMethodId) => coupon({ DeliveryMethodId }));
  const offeredFor = (deliveryMethodId: number) =>
    offeredCoupons(coupons, { deliveryMethodId }, '').map(({ DeliveryMethodId }) => DeliveryMethodId);
  expect(offeredFor(HomeDelivery)).toEqual([0, HomeDelivery, null]);
  // Method 0 matches neither of the two real methods, so only the unrestricted coupons remain.
  expect(offeredFor(0)).toEqual([0, null]);
});

it('finds a text in any field, also in nested records', () => {
  const record = { Couponcode: 'SOUPDAY', vendor: { names: ['The Ladle'] }, EndDate: null };
  // The word "null" must not find the empty `EndDate`, while an empty search text matches.
  expect(['soup', 'ladle', '', 'null'].map((text) => contains(record, text))).toEqual([true, true, true, false]);
});
