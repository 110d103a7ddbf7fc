/*
 * Builds the records that describe a customer's goods cart, its checkout, and the shipping and
 * payment choices. Nothing is kept here: the functions read the cart from `market.goodsCarts` when
 * they are called, and the costs come from `makeGoodsQuote`. The cart model is the common base:
 * `goodsTotals` turns the quote into its totals, and the checkout model adds addresses and method
 * names on top. The shipping and payment lists are built separately, but follow the same fallback
 * and points limit as the quote.
 */
import type {
  GoodsCheckoutModel,
  OrderTotals,
  PaymentMethodModel,
  ShippingMethod,
  ShoppingCartModel,
} from '../../../src/records/food-order.ts';
import { nameIn, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { cartModel, choicesAsText, toOrderLine } from '../food-order/cart-model.ts';
import { cash, goodsMethods, paymentMethodText, paymentMethodModel } from '../food-order/payment-methods.ts';
import { orderTotals } from '../food-order/totals.ts';
import type { Market } from '../market.ts';
import { fromDollars, formatAmount } from '../money.ts';
import { minimumPoints, pointsToDollars } from '../wallet/reward-points.ts';
import {
  makeGoodsQuote,
  offeredShippingMethods,
  shippingFee,
  selectedShippingMethod,
  type GoodsQuote,
} from './goods-quote.ts';
import { pictureOf } from './goods.ts';

export interface ViewContext {
  language: LanguageId;
  site: string; // the site's URL, ending in "/"
}

/**
 * The quote has a shipping method even if the customer hasn't picked one, because the first
 * offered method is then used. `isShippingChosen` tells the two cases apart: without a choice the
 * method's name is null, although its fee is already in `Shipping` and in the total.
 */
export function goodsTotals(
  { amounts, ...quoted }: GoodsQuote,
  isShippingChosen: boolean,
  language: LanguageId,
): OrderTotals {
  const { earnedPoints, fromPoints, method, toPay, usedPoints } = quoted;
  const text = (amount: number) => formatAmount(amount, amounts.currency);
  // The spread has to come first, so that the fields below replace any of the same name from the
  // food order totals.
  return {
    ...orderTotals(amounts, language),
    Tax: text(amounts.tax),
    RequiresShipping: true,
    HideShippingTotal: false,
    SelectedShippingMethod: isShippingChosen ? nameIn(method, language) : null,
    Shipping: text(amounts.shipping),
    PaymentMethodAdditionalFee: null,
    RedeemedRewardPoints: usedPoints,
    RedeemedRewardPointsAmount: usedPoints ? text(fromPoints) : null,
    WillEarnRewardPoints: earnedPoints,
    OrderTotal: text(toPay),
    OrderTotalAmount: toPay,
  };
}

export function goodsCartModel(market: Market, customer: Customer, { language, site }: ViewContext): ShoppingCartModel {
  // This has to be first: it removes the cart's coupon if the coupon can't be used any more.
  const quote = makeGoodsQuote(market, customer);
  const { currency } = customer;
  const cart = market.goodsCarts.ofCustomer(customer.id);
  const model = cartModel(cart, quote.amounts, language);
  // Items and cart lines are paired by index, so `cartModel` must keep the order of the lines. An
  // item without choices gives an empty text, which is sent as null.
  return {
    ...model,
    Items: model.Items.map((item, index) => ({
      ...item,
      AttributeInfo: choicesAsText(toOrderLine(cart.lines[index], currency), currency).join(', ') || null,
      Picture: pictureOf(market.goods.find(item.ProductId), site),
      DisableRemoval: false,
    })),
    OrderTotals: goodsTotals(quote, !!cart.shippingMethod, language),
    IsEditable: true,
    GiftCardBox: { Display: false, Message: null },
    GiftCards: [],
  };
}

export function goodsCheckoutModel(
  market: Market,
  customer: Customer,
  view: ViewContext,
  addresses: Pick<NonNullable<GoodsCheckoutModel['OrderReviewData']>, 'BillingAddress' | 'ShippingAddress'>,
): GoodsCheckoutModel {
  const cart = market.goodsCarts.ofCustomer(customer.id);
  const { language } = view;
  // Cash stands in until the customer picks a method. The text and the system name below both come
  // from this value, so they can't disagree.
  const method = cart.paymentMethod ?? cash.name;
  return {
    ...goodsCartModel(market, customer, view),
    OrderReviewData: {
      ...addresses,
      PaymentMethod: paymentMethodText(method, language),
      ShippingMethod: nameIn(selectedShippingMethod(cart), language),
    },
    paymentMethodSystemName: method,
  };
}

export function shippingMethodModels(market: Market, customer: Customer, language: LanguageId): ShippingMethod[] {
  const selected = selectedShippingMethod(market.goodsCarts.ofCustomer(customer.id));
  // `selected` is compared by identity. This works because filtering keeps the same objects from
  // the shop's data; if the methods were copied, none would be marked as selected.
  return offeredShippingMethods().map((method) => ({
    Name: nameIn(method, language),
    Fee: formatAmount(shippingFee(market, customer, method), customer.currency),
    ShippingRateComputationMethodSystemName: method.system,
    Selected: method === selected,
  }));
}

export function goodsPaymentMethods(market: Market, customer: Customer, language: LanguageId): PaymentMethodModel {
  const { goodsCarts, rewardPoints } = market;
  const { currency, id } = customer;
  const { paymentMethod, usesPoints } = goodsCarts.ofCustomer(id);
  const points = rewardPoints.balance(id);
  // Points are offered from `minimumPoints` upwards, the limit that `makeGoodsQuote` applies too.
  // The amount shown is the worth of the whole balance, even if the cart costs less.
  return {
    ...paymentMethodModel(market, customer, language, paymentMethod, goodsMethods),
    DisplayRewardPoints: points >= minimumPoints,
    UseRewardPoints: !!usesPoints,
    RewardPointsBalance: points,
    RewardPointsAmount: formatAmount(fromDollars(pointsToDollars(points), currency), currency),
  };
}
