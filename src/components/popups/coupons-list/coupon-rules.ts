import { DiscountType } from '../../../common/enums.ts';
import { roundToCents, money, withAmount } from '../../../common/money.ts';
import { searchMatcher } from '../../../common/search-matcher.ts';
import type { CouponcodeDetails, OfferedCoupon, OrderTotals } from '../../../records/food-order.ts';

export interface CouponOrder {
  deliveryMethodId: number;
  orderTotal?: Pick<OrderTotals, 'SubTotal' | 'SubTotalAmount' | 'OrderTotalAmount'>;
  /**
   * The cashback that pays a part of the order. While it is undefined, it isn't known yet, and the minimum order total
   * of coupons can't be checked.
   */
  cashBackUsedAmount?: number;
}

/**
 * Returns the amount that the order still needs to reach the coupon's minimum, as a text with its currency. Undefined
 * if the minimum is reached or can't be checked yet.
 */
function missingAmountText(
  coupon: CouponcodeDetails,
  { orderTotal, cashBackUsedAmount }: CouponOrder,
): string | undefined {
  if (!orderTotal) return undefined;
  const textIfBelowMinimum = (minimum: number | null, amount: number) => {
    const missing = roundToCents((minimum ?? 0) - amount);
    return missing > 0 ? money(missing, orderTotal.SubTotal) : undefined;
  };
  if (coupon.DiscountTypeId === DiscountType.AssignedToOrderSubTotal) {
    return textIfBelowMinimum(coupon.MinOrderSubTotal, orderTotal.SubTotalAmount);
  }
  if (coupon.DiscountTypeId === DiscountType.AssignedToOrderTotal && cashBackUsedAmount !== undefined) {
    return textIfBelowMinimum(coupon.MinOrderTotal, orderTotal.OrderTotalAmount - cashBackUsedAmount);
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
      const missingText = missingAmountText(coupon, order);
      const isUsable = missingText === undefined;
      return { ...coupon, IsDisabled: !isUsable, DiscountNote: isUsable ? null : withAmount(note, missingText) };
    });
}

/** Returns true if any field of the value contains the text, also inside nested records. */
export function contains(value: unknown, text: string): boolean {
  if (typeof value === 'object' && value !== null) return Object.values(value).some((field) => contains(field, text));
  return searchMatcher(text)(String(value ?? ''));
}
