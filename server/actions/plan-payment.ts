import { OrderType } from '../../src/common/enums.ts';
import type { PaymentMethodModel } from '../../src/records/food-order.ts';
import { encryptJson } from '../cipher.ts';
import type { Coupon } from '../data/vendors.ts';
import type { Customer } from '../market/account/customers.ts';
import { paymentMethodModel } from '../market/food-order/payment-methods.ts';
import type { Market } from '../market/market.ts';
import { planTotals } from '../market/subscription/price.ts';
import type { LanguageId } from '../texts.ts';
import type { Context } from './action.ts';
import { applyCoupon } from './coupon-reply.ts';

// The food checkout uses these functions for orders of meal plans.

export const isMealPlan = (type: unknown) => Number(type) === OrderType.Subscription;

/** The payment methods for a meal plan. There is no minimum amount for paying with the wallet. */
export const planPaymentMethods = (market: Market, member: Customer, language: LanguageId): PaymentMethodModel => ({
  ...paymentMethodModel(market, member, language, undefined),
  MinimumOrderSubTotalAmount: 0,
});

export function encryptedPlanTotals({ language, market, member }: Context, coupon?: Coupon): string {
  const { planCheckout } = market;
  const { days, price } = planCheckout.priceOf(member, planCheckout.currentQuote(member), coupon);
  return encryptJson(planTotals(price, days.length, language));
}

/** Checks a coupon for the current meal plan without storing it: the application sends it again with the order. */
export function applyPlanCoupon(code: string, context: Context) {
  const { market, member } = context;
  const { coupons, planCheckout } = market;
  const quote = planCheckout.currentQuote(member);
  return applyCoupon(
    coupons,
    code,
    context,
    (coupon) => encryptedPlanTotals(context, coupon),
    (coupon) => planCheckout.checkCoupon(member, quote, coupon),
  );
}
