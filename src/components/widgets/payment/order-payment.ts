import { PaymentMethods } from '../../../common/app-constant.ts';
import { DiscountType } from '../../../common/enums.ts';
import { cents } from '../../../common/money.ts';
import type {
  CashbackWalletSettings,
  OrderTotals,
  PaymentMethodModel,
  PaymentMethodOption,
} from '../../../records/food-order.ts';

export interface CollectedCashback {
  rules: CashbackWalletSettings | null;
  /** Orders that have counted since cashback was last spent. */
  count: number;
  total: number;
}

export interface Payable {
  /** What is bought, after its coupon. */
  cost: number;
  cashback?: CollectedCashback;
  wallet?: Pick<PaymentMethodModel, 'EwalletBalance' | 'MaximumPayAmount'>;
  isWalletUsed: boolean;
}

/** How an order is paid. */
export interface Payment {
  cashbackEarned: number;
  cashbackUsed: number;
  cashbackLapsed: number;
  walletPart: number;
  /** What the wallet could pay now. */
  walletOffer: number;
  walletLeft: number;
  toPay: number;
}

/** What an order costs after its coupon. One on the sub-total is inside the grand total already. */
export function orderCost(
  { OrderGrandTotalAmount, OrderTotalDiscountAmount = 0 }: OrderTotals,
  discountType: DiscountType | 0,
): number {
  const isIncluded = discountType === DiscountType.AssignedToOrderSubTotal;
  return OrderGrandTotalAmount - (isIncluded ? 0 : OrderTotalDiscountAmount);
}

export function payment({ cashback, cost, isWalletUsed, wallet }: Payable): Payment {
  const payable = Math.max(0, cents(cost));
  const { earned, lapsed, used } = cashbackOn(payable, cashback);
  const left = cents(payable - used);
  const balance = wallet?.EwalletBalance ?? 0;
  const walletOffer = Math.max(0, Math.min(balance, left, wallet?.MaximumPayAmount || Infinity));
  const walletPart = isWalletUsed ? walletOffer : 0;
  return {
    cashbackEarned: earned,
    cashbackUsed: used,
    cashbackLapsed: lapsed,
    walletPart,
    walletOffer,
    walletLeft: cents(balance - walletPart),
    toPay: cents(left - walletPart),
  };
}

/** The amount counts before the wallet has paid. Every so-manieth order spends what was collected; the rest lapses. */
function cashbackOn(payable: number, cashback: CollectedCashback | undefined) {
  const { count = 0, rules, total = 0 } = cashback ?? {};
  const percentage = rules?.PerOrderCashbackEnabled ? rules.PerOrderCashbackPercentage : 0;
  if (!rules || percentage <= 0) return { earned: 0, lapsed: 0, used: 0 };
  const isSpent = count === rules.PerOrderCashbackUseEveryXOrder;
  const used = isSpent ? Math.min(total, payable) : 0;
  const earned = Math.round(cents((payable * percentage) / 100));
  return {
    earned: Math.min(earned, rules.PerOrderMaximumCashbackAmount || Infinity),
    lapsed: isSpent ? cents(total - used) : 0,
    used,
  };
}

export const discountedSubTotal = ({ SubTotalAmount, SubTotalDiscountAmount = 0 }: OrderTotals) =>
  cents(SubTotalAmount - SubTotalDiscountAmount);

/** What the order still lacks before the wallet may pay; 0 when nothing is missing. */
export function missingForWallet(
  totals: OrderTotals | undefined,
  { MinimumOrderSubTotalAmount: minimum = 0 }: Partial<PaymentMethodModel> = {},
): number {
  return totals && minimum > 0 ? Math.max(0, cents(minimum - discountedSubTotal(totals))) : 0;
}

export const isWallet = ({ PaymentMethodSystemName: name }: PaymentMethodOption) => name === PaymentMethods.EWallet;

/**
 * The method that goes with the amounts, and those to choose from. The wallet stands alone once it pays everything, and
 * for a gift; otherwise it is no choice of its own, unless there is no other.
 */
export function offeredMethods(
  methods: readonly PaymentMethodOption[],
  chosen: string | undefined,
  { toPay, walletPart }: Payment,
  isGift = false,
): { offered: PaymentMethodOption[]; method: PaymentMethodOption | undefined } {
  const others = methods.filter((method) => !isWallet(method));
  const isAllFromWallet = toPay === 0 && (walletPart > 0 || isGift);
  const offered = isAllFromWallet || !others.length ? methods.filter(isWallet) : others;
  const method = offered.find(({ PaymentMethodSystemName: name }) => name === chosen) ?? offered[0];
  return { offered, method };
}
