import { DiscountType } from '../../../common/enums.ts';
import { cents, money, withAmount } from '../../../common/money.ts';
import { searched } from '../../../common/searched.ts';
import type { CouponcodeDetails, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';

/** The order for which coupons are offered. It decides which of them can be used. */
export interface CouponOrder {
  deliveryMethodId: number;
  orderTotal?: Pick<OrderTotals, 'SubTotal' | 'SubTotalAmount' | 'OrderTotalAmount'>;
  /**
   * The cashback that pays a part of the order. Until it is known, coupons with a minimum total are offered without a
   * check.
   */
  cashBackUsedAmount?: number;
}

/** The amount that is missing to the coupon's minimum, as a text with its currency; undefined if nothing is missing. */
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

/**
 * Filters the coupons by the order's delivery method, and disables those whose minimum is not reached. `note` is the
 * text that says how much is missing; the amount replaces its "{0}".
 */
export function offeredCoupons(coupons: CouponcodeDetails[], order: CouponOrder, note: string): OfferedCoupon[] {
  return coupons
    .filter(({ DeliveryMethodId: method }) => !method || method === order.deliveryMethodId)
    .map((coupon) => {
      const lacking = shortfall(coupon, order);
      const isOpen = lacking === undefined;
      return { ...coupon, IsDisabled: !isOpen, DiscountNote: isOpen ? null : withAmount(note, lacking) };
    });
}

/** Whether any field of the value contains the text, also inside nested records. */
export function contains(value: unknown, text: string): boolean {
  if (typeof value === 'object' && value !== null) return Object.values(value).some((field) => contains(field, text));
  return searched(text)(String(value ?? ''));
}
