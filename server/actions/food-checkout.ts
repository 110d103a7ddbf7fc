import type { CartReply, CouponReply } from '../../src/records/food-order.ts';
import type { DeliveryMethod } from '../../src/utility/enums.ts';
import { seal } from '../cipher.ts';
import { appliedDiscount, cartModel } from '../market/cart-model.ts';
import { amountsOf, orderTotals } from '../market/totals.ts';
import { Refusal } from '../refusal.ts';
import { say, type Texts } from '../texts.ts';
import type { Actions, Context } from './action.ts';

const unknownCoupon = [
  'We don’t know this code, or it has ended.',
  'No conocemos este código o ya ha caducado.',
  'هذا الرمز غير معروف أو انتهت صلاحيته.',
] as const;
const couponApplied = ['{0} is on your order.', '{0} ya está en tu pedido.', 'أُضيف {0} إلى طلبك.'] as const;

/** The customer's cart with its amounts, coupon included. */
function cartOf({ customer, market }: Context) {
  const cart = market.foodCarts.of(customer?.id);
  return { cart, amounts: amountsOf(cart, customer?.currency ?? 1, market.coupons.inUse(customer)) };
}

const sealedTotals = (context: Context) => seal(orderTotals(cartOf(context).amounts, context.language));

export const foodCheckout: Actions = {
  'GET FoodDeliveryShoppingCart/FoodeDeliveryCart': (_request, context) => {
    const { amounts, cart } = cartOf(context);
    return { shoppingCartModel: [cartModel(cart, amounts, context.language)] } satisfies CartReply;
  },

  'POST FoodDeliveryShoppingCart/AvailableDiscounts': (
    { d: method, v: vendorId }: { d: string; v: string },
    { customer, market },
  ) => {
    const offered = market.coupons.offered(customer, Number(vendorId), Number(method) as DeliveryMethod | 0);
    const list = offered.map((coupon) => market.coupons.details(coupon, customer?.currency));
    return { ResponseStatus: true, a: seal({ CouponcodeDetailsList: list }) };
  },

  /** A code that is known but can't be used here comes back with its reason; an unknown one only with words. */
  'POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode': ({ a: code }: { a: string }, context) => {
    const { language, market, member } = context;
    const coupon = market.coupons.find(code);
    const answer = (isApplied: boolean, texts: Texts, values: (string | number)[] = []) => ({
      r: seal<CouponReply>({
        DiscountBox: {
          Display: true,
          IsApplied: isApplied,
          AppliedDiscountsWithCodes: coupon ? [appliedDiscount(coupon)] : [],
          Messages: [say(texts, language, ...values)],
        },
      }),
      l: sealedTotals(context),
    });
    if (!coupon) return answer(false, unknownCoupon);
    try {
      market.coupons.apply(member, coupon);
      return answer(true, couponApplied, [coupon.code]);
    } catch (refusal) {
      if (!(refusal instanceof Refusal)) throw refusal;
      return answer(false, refusal.texts, refusal.values);
    }
  },

  'POST FoodDeliveryShoppingCart/RemoveAllDiscountCoupons': (_request, context) => {
    context.market.coupons.remove(context.member);
    return { r: seal(true), l: sealedTotals(context) };
  },
};
