import { PaymentMethods } from '../../../common/app-constant.ts';
import { DiscountType } from '../../../common/enums.ts';
import { roundToCents } from '../../../common/money.ts';
import type {
  CashbackWalletSettings,
  OrderTotals,
  PaymentMethodModel,
  PaymentMethodOption,
} from '../../../records/food-order.ts';

export interface CollectedCashback {
  rules: CashbackWalletSettings | null;
  /** The number of orders since cashback was last spent. */
  ordersSinceCashbackUse: number;
  cashbackAmount: number;
}

export interface PaymentInput {
  priceAfterCoupon: number;
  cashback?: CollectedCashback;
  wallet?: Pick<PaymentMethodModel, 'EwalletBalance' | 'MaximumPayAmount'>;
  isWalletUsed: boolean;
}

/** How the cost of an order is split between cashback, wallet and payment method. */
export interface Payment {
  cashbackEarned: number;
  cashbackUsed: number;
  cashbackLapsed: number; // the collected cashback that is lost, because this order doesn't need all of it
  walletPart: number; // the amount that the wallet pays
  walletOffer: number; // the amount that the wallet could pay, whether the customer uses it or not
  walletLeft: number; // the balance that remains in the wallet
  toPay: number; // the amount that remains for the payment method
}

/**
 * Returns the cost of an order after the coupon's discount. A discount on the sub-total is already subtracted in the
 * grand total.
 */
export function orderCost(
  { OrderGrandTotalAmount, OrderTotalDiscountAmount = 0 }: OrderTotals,
  discountType: DiscountType | 0,
): number {
  const isDiscountIncluded = discountType === DiscountType.AssignedToOrderSubTotal;
  return OrderGrandTotalAmount - (isDiscountIncluded ? 0 : OrderTotalDiscountAmount);
}

export function splitPayment({ cashback, priceAfterCoupon, isWalletUsed, wallet }: PaymentInput): Payment {
  const payable = Math.max(0, roundToCents(priceAfterCoupon));
  const { earned, lapsed, used } = computeCashback(payable, cashback);
  const remaining = roundToCents(payable - used);
  const balance = wallet?.EwalletBalance ?? 0;
  const walletOffer = Math.max(0, Math.min(balance, remaining, wallet?.MaximumPayAmount || Infinity));
  const walletPart = isWalletUsed ? walletOffer : 0;
  return {
    cashbackEarned: earned,
    cashbackUsed: used,
    cashbackLapsed: lapsed,
    walletPart,
    walletOffer,
    walletLeft: roundToCents(balance - walletPart),
    toPay: roundToCents(remaining - walletPart),
  };
}

/**
 * Computes the cashback that an order earns and uses. `payable` is the order's cost before the wallet pays. After a
 * fixed number of orders, the next order uses the collected cashback. What that order doesn't need is lost.
 */
function computeCashback(payable: number, cashback: CollectedCashback | undefined) {
  const { ordersSinceCashbackUse: count = 0, rules, cashbackAmount: total = 0 } = cashback ?? {};
  const percentage = rules?.PerOrderCashbackEnabled ? rules.PerOrderCashbackPercentage : 0;
  if (!rules || percentage <= 0) return { earned: 0, lapsed: 0, used: 0 };
  const isUsedNow = count === rules.PerOrderCashbackUseEveryXOrder;
  const used = isUsedNow ? Math.min(total, payable) : 0;
  const earned = Math.round(roundToCents((payable * percentage) / 100));
  return {
    earned: Math.min(earned, rules.PerOrderMaximumCashbackAmount || Infinity),
    lapsed: isUsedNow ? roundToCents(total - used) : 0,
    used,
  };
}

export const discountedSubTotal = ({ SubTotalAmount, SubTotalDiscountAmount = 0 }: OrderTotals) =>
  roundToCents(SubTotalAmount - SubTotalDiscountAmount);

/** Returns how much the sub-total is below the minimum for using the wallet; 0 if the minimum is reached. */
export function amountBelowWalletMinimum(
  totals: OrderTotals | undefined,
  { MinimumOrderSubTotalAmount: minimum = 0 }: Partial<PaymentMethodModel> = {},
): number {
  return totals && minimum > 0 ? Math.max(0, roundToCents(minimum - discountedSubTotal(totals))) : 0;
}

export const isWallet = ({ PaymentMethodSystemName: name }: PaymentMethodOption) => name === PaymentMethods.EWallet;

/**
 * Returns the payment methods to offer, and the selected one. Only the wallet is offered if it pays everything, for a
 * free trial that costs nothing, or if there is no other method. Otherwise all methods except the wallet are offered,
 * and the customer can use the wallet in addition.
 *
 * At first, `chosenMethodName` is undefined, and the first method is selected. If the operator has removed the chosen
 * method since then, none is selected, so that the customer has to choose again, unless there is only one left.
 */
export function offeredMethods(
  methods: readonly PaymentMethodOption[],
  chosenMethodName: string | undefined,
  { toPay, walletPart }: Payment,
  isFreeTrial = false,
): { offered: PaymentMethodOption[]; method: PaymentMethodOption | undefined } {
  const otherMethods = methods.filter((method) => !isWallet(method));
  const countsAsPaidByWallet = toPay === 0 && (walletPart > 0 || isFreeTrial);
  const offered = countsAsPaidByWallet || !otherMethods.length ? methods.filter(isWallet) : otherMethods;
  const isChosen = ({ PaymentMethodSystemName: name }: PaymentMethodOption) => name === chosenMethodName;
  const isRemoved = chosenMethodName !== undefined && !methods.some(isChosen);
  const method = offered.find(isChosen) ?? (isRemoved && offered.length > 1 ? undefined : offered[0]);
  return { offered, method };
}
