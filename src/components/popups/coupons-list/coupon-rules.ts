import { DiscountType } from '../../../common/enums.ts';
import { cents, money, withAmount } from '../../../common/money.ts';
import { searched } from '../../../common/searched.ts';
import type { CouponcodeDetails, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';

/** What the minimums and the delivery method of a coupon are held against. */
export interface CouponOrder {
  deliveryMethodId: number;
  orderTotal?: Pick<OrderTotals, 'SubTotal' | 'SubTotalAmount' | 'OrderTotalAmount'>;
  /** Cashback spent on the order. While it is not known, no coupon on the total is held back. */
  cashBackUsedAmount?: number;
}

/** What the order lacks to reach the coupon's minimum, as it is written; undefined when it lacks nothing. */
function shortfall(coupon: CouponcodeDetails, { orderTotal, cashBackUsedAmount }: CouponOrder): string | undefined {
  if (!orderTotal) return undefined;
  const lack = (minimum: number | null, amount: number) => {
    const lacking = cents((minimum ?? 0) - amount);
    return lacking > 0 ? money(lacking, orderTotal.SubTotal) : undefined;
  };
  if (coupon.DiscountTypeId === DiscountType.AssignedToOrderSubTotal) {
    return lack(coupon.MinOrderSubTotal, orderTotal.SubTotalAmount);
  }
  if (coupon.DiscountTypeId === DiscountType.AssignedToOrderTotal && cashBackUsedAmount !== undefined) {
    return lack(coupon.MinOrderTotal, orderTotal.OrderTotalAmount - cashBackUsedAmount);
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
      return { ...coupon, IsDisabled: !isOpen, DiscountNote: isOpen ? null : withAmount(note, lacking) };
    });
}

/** True when any field holds the text; fields of records inside count too. */
export function contains(value: unknown, text: string): boolean {
  if (typeof value === 'object' && value !== null) return Object.values(value).some((field) => contains(field, text));
  return searched(text)(String(value ?? ''));
}
