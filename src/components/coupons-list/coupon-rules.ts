import type { CouponcodeDetails, OfferedCoupon, OrderTotals } from '../../records/food-order.ts';
import { DiscountType } from '../../utility/enums.ts';

/** What the minimums and the delivery method of a coupon are held against. */
export interface CouponOrder {
  deliveryMethodId: number;
  orderTotal?: Pick<OrderTotals, 'SubTotalAmount' | 'OrderTotalAmount'>;
  /** Cashback spent on the order. While it is not known, no coupon on the total is held back. */
  cashBackUsedAmount?: number;
}

const difference = (minimum: number | null, amount: number) => Math.round(((minimum ?? 0) - amount) * 100) / 100;

/** What the order lacks to reach the coupon's minimum, as it is written; undefined when it lacks nothing. */
function shortfall(coupon: CouponcodeDetails, { orderTotal, cashBackUsedAmount }: CouponOrder): string | undefined {
  if (!orderTotal) return undefined;
  if (coupon.DiscountTypeId === DiscountType.AssignedToOrderSubTotal) {
    const lacking = difference(coupon.MinOrderSubTotal, orderTotal.SubTotalAmount);
    return lacking > 0 ? String(lacking) : undefined;
  }
  if (coupon.DiscountTypeId === DiscountType.AssignedToOrderTotal && cashBackUsedAmount !== undefined) {
    const lacking = difference(coupon.MinOrderTotal, orderTotal.OrderTotalAmount - cashBackUsedAmount);
    return lacking > 0 ? lacking.toFixed(2) : undefined;
  }
  return undefined;
}

/** The coupons for the order's delivery method. What the order lacks for one takes the place of "{0}" in its note. */
export function offeredCoupons(coupons: CouponcodeDetails[], order: CouponOrder, note: string): OfferedCoupon[] {
  return coupons
    .filter(({ DeliveryMethodId: method }) => !method || method === order.deliveryMethodId)
    .map((coupon) => {
      const lacking = shortfall(coupon, order);
      const isOpen = lacking === undefined;
      return { ...coupon, IsDisabled: !isOpen, DiscountNote: isOpen ? null : note.replace('{0}', lacking) };
    });
}

/** True when any field holds the text, whatever its letter case; fields of records inside count too. */
export function contains(value: unknown, text: string): boolean {
  if (typeof value === 'object' && value !== null) return Object.values(value).some((field) => contains(field, text));
  return String(value ?? '')
    .toLowerCase()
    .includes(text.toLowerCase());
}
