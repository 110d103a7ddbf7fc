import type { CashbackWalletSettings } from '../../../src/records/food-order.ts';
import { orderRules } from '../../data/shop-types.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { roundToCents, fromDollars } from '../money.ts';
import type { OrderAmounts } from './food-orders.ts';
import { cartAmounts } from './totals.ts';

/** The costs of the customer's cart, and how they would be paid. All amounts are in the customer's currency. */
export interface Quote {
  amounts: OrderAmounts;
  /**
   * True if this order uses the cashback that the customer has collected. What the order doesn't need expires, and the
   * customer starts to collect again.
   */
  endsCashbackCycle: boolean;
  fromCashback: number;
  lapsedCashback: number; // the collected cashback that this order doesn't need; it expires
  earnedCashback: number;
  fromWallet: number;
  toPay: number;
}

/**
 * The cashback rules of a shop type, how much cashback the customer has, and the number of orders since cashback was
 * last used. Amounts are in the customer's currency.
 */
export function cashbackState({ cashback }: Market, { currency, id }: Customer, shopType: number | undefined) {
  const noCashback: CashbackWalletSettings = {
    PerOrderCashbackEnabled: false,
    PerOrderCashbackPercentage: 0,
    PerOrderCashbackUseEveryXOrder: 0,
    PerOrderMaximumCashbackAmount: 0,
  };
  const shopTypeRules = shopType ? orderRules(shopType).CashbackWalletSettings : noCashback;
  const { spendable, orderCount } = cashback.state(id);
  const rules = {
    ...shopTypeRules,
    PerOrderMaximumCashbackAmount: fromDollars(shopTypeRules.PerOrderMaximumCashbackAmount, currency),
  };
  return {
    rules,
    orders: Math.min(orderCount, rules.PerOrderCashbackUseEveryXOrder),
    collected: fromDollars(spendable, currency),
  };
}

export function makeQuote(market: Market, customer: Customer, usesWallet: boolean): Quote {
  const { coupons, foodCarts, settings, wallets } = market;
  const { currency, id } = customer;
  const cart = foodCarts.ofCustomer(id);
  const amounts = cartAmounts(cart, currency, coupons.currentCoupon(customer));
  const payable = roundToCents(amounts.grandTotal - amounts.orderTotalDiscount);

  const { collected, orders: orderCount, rules } = cashbackState(market, customer, cart.lines[0]?.dish.vendor.shopType);
  const percentage = rules.PerOrderCashbackEnabled ? rules.PerOrderCashbackPercentage : 0;
  const endsCashbackCycle = percentage > 0 && orderCount === rules.PerOrderCashbackUseEveryXOrder;
  const fromCashback = endsCashbackCycle ? Math.min(collected, payable) : 0;
  const earnedCashback = Math.round(roundToCents((payable * percentage) / 100));
  const remaining = roundToCents(payable - fromCashback);

  const maxFromWallet = fromDollars(settings.wallet.maxPerOrder, currency) || Infinity;
  const fromWallet = usesWallet
    ? Math.min(fromDollars(wallets.availableDollars(id), currency), remaining, maxFromWallet)
    : 0;
  return {
    amounts,
    endsCashbackCycle,
    fromCashback,
    lapsedCashback: endsCashbackCycle ? roundToCents(collected - fromCashback) : 0,
    earnedCashback: Math.min(earnedCashback, rules.PerOrderMaximumCashbackAmount || Infinity),
    fromWallet,
    toPay: roundToCents(remaining - fromWallet),
  };
}
