/*
 * Looks up a coupon by its code, tries to apply it and turns success or refusal into the same kind
 * of encrypted reply. The caller passes a function for the totals and can replace the step that
 * applies the coupon, so carts with other rules can use the same flow.
 */
import type { CouponReply } from '../../src/records/food-order.ts';
import { encryptJson } from '../cipher.ts';
import type { Coupon } from '../data/vendors.ts';
import { appliedDiscount } from '../market/food-order/cart-model.ts';
import type { Coupons } from '../market/food-order/coupons.ts';
import { Refusal, textFromRequest } from '../refusal.ts';
import { translate, type Texts } from '../texts.ts';
import type { Context } from './action.ts';

const unknownCouponText = [
  'We don’t know this code, or it has ended.',
  'No conocemos este código o ya ha caducado.',
  'هذا الرمز غير معروف أو انتهت صلاحيته.',
] as const;
const couponAppliedText = ['{0} is on your order.', '{0} ya está en tu pedido.', 'أُضيف {0} إلى طلبك.'] as const;

/**
 * Applies a coupon, and returns the totals with a message. If the coupon can't be used for this order, the message says
 * why.
 */
export function applyCoupon(
  coupons: Coupons,
  code: string,
  { language, member }: Context,
  encryptTotals: (coupon?: Coupon) => string,
  apply = (coupon: Coupon) => coupons.apply(member, coupon),
) {
  const coupon = coupons.find(textFromRequest(code));
  // The totals are calculated when reply is called, so a reply of success has to be built after
  // the coupon is applied. A known coupon that was refused still appears in
  // AppliedDiscountsWithCodes, but the totals function then gets undefined.
  const reply = (IsApplied: boolean, texts: Texts, values: (string | number)[] = []) => ({
    r: encryptJson<CouponReply>({
      DiscountBox: {
        Display: true,
        IsApplied,
        AppliedDiscountsWithCodes: coupon ? [appliedDiscount(coupon)] : [],
        Messages: [translate(texts, language, ...values)],
      },
    }),
    l: encryptTotals(IsApplied ? coupon : undefined),
  });
  if (!coupon) return reply(false, unknownCouponText);
  try {
    apply(coupon);
    return reply(true, couponAppliedText, [coupon.code]);
  } catch (refusal) {
    // Only a Refusal carries texts for the customer. Other errors go on to the caller.
    if (!(refusal instanceof Refusal)) throw refusal;
    return reply(false, refusal.texts, refusal.values);
  }
}
