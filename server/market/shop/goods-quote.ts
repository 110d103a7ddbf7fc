/*
 * Works out what a goods cart costs, from the shipping method to the points used and earned. The
 * steps build on each other: shipping is added to the cart's amounts, then the discount is taken
 * off, then points pay what they can, and the rest is left to pay. Prices and points are defined
 * in dollars, so values are converted to and from the customer's currency along the way.
 */
import { shippingMethods, type ShippingMethod } from '../../data/shop.ts';
import type { Customer } from '../account/customers.ts';
import type { OrderAmounts } from '../food-order/food-orders.ts';
import { cartAmounts } from '../food-order/totals.ts';
import type { Market } from '../market.ts';
import { roundToCents, fromDollars, toDollars } from '../money.ts';
import { minimumPoints, pointsEarned, pointsToPay, pointsToDollars } from '../wallet/reward-points.ts';
import type { GoodsCart } from './goods-cart.ts';

/** The costs of a customer's shop cart, in the customer's currency. */
export interface GoodsQuote {
  amounts: OrderAmounts & { shipping: number };
  method: ShippingMethod;
  usedPoints: number;
  fromPoints: number; // the amount that is paid with points
  earnedPoints: number;
  toPay: number;
}

export const offeredShippingMethods = () => shippingMethods.filter(({ isOff }) => !isOff);

/** If the chosen method is missing or not offered, the first one is selected. */
export const selectedShippingMethod = ({ shippingMethod: chosen }: GoodsCart): ShippingMethod =>
  offeredShippingMethods().find(({ system }) => system === chosen) ?? offeredShippingMethods()[0];

/** Shipping is free for large orders, and for carts in which every product has free delivery. */
export function shippingFee({ goods, goodsCarts }: Market, { currency, id }: Customer, method: ShippingMethod): number {
  const cart = goodsCarts.ofCustomer(id);
  const subTotal = toDollars(cartAmounts(cart, currency).subTotal, currency);
  // The limit is in dollars, like the converted subtotal, which is calculated without the coupon.
  // A method without `freeFrom` never becomes free by amount. For an empty cart `every` is true,
  // so its shipping is free.
  const isFree =
    subTotal >= (method.freeFrom ?? Infinity) || cart.lines.every(({ dish }) => goods.find(dish.id).freeDelivery);
  return isFree ? 0 : fromDollars(method.fee, currency);
}

export function makeGoodsQuote(market: Market, customer: Customer): GoodsQuote {
  const { goodsCarts, goodsCoupons, rewardPoints } = market;
  const { currency, id } = customer;
  const cart = goodsCarts.ofCustomer(id);
  const method = selectedShippingMethod(cart);
  const shipping = shippingFee(market, customer, method);
  const amounts = cartAmounts(cart, currency, goodsCoupons.currentCoupon(customer));
  // Shipping is added before the discount and the points, so points can pay for it too. Goods for
  // 40 and shipping for 5 make 45; a discount of 10 leaves 35, and points worth 8 leave 27 to pay.
  const grandTotal = roundToCents(amounts.grandTotal + shipping);
  const totalAfterDiscount = roundToCents(grandTotal - amounts.orderTotalDiscount);

  const balance = rewardPoints.balance(id);
  // It is all or nothing: the whole balance is available, or no points if the balance is below the
  // minimum.
  const usablePoints = cart.usesPoints && balance >= minimumPoints ? balance : 0;
  const pointsValue = fromDollars(pointsToDollars(usablePoints), currency);
  // The cap keeps the amount to pay from going below zero when the points are worth more than the
  // order.
  const fromPoints = Math.min(pointsValue, totalAfterDiscount);
  const toPay = roundToCents(totalAfterDiscount - fromPoints);
  // If the points' full value is used, their number is taken as it is, which avoids a rounding
  // difference from converting back. New points are earned only on what is left to pay.
  return {
    amounts: { ...amounts, shipping, grandTotal },
    method,
    usedPoints: fromPoints === pointsValue ? usablePoints : pointsToPay(toDollars(fromPoints, currency)),
    fromPoints,
    earnedPoints: pointsEarned(toDollars(toPay, currency)),
    toPay,
  };
}
