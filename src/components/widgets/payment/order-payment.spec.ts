/*
 * Checks the arithmetic of a checkout with tables of cases: how a cost is split between cashback,
 * wallet and payment method, what is missing to the wallet's minimum, and which methods are
 * offered. The helper pay turns a short case into the full input of orderCost and splitPayment,
 * and shortens the names of the result. Each case therefore states only what differs from a plain
 * order of 500.
 */
import { DiscountType } from '../../../common/enums.ts';
import type { CashbackWalletSettings, OrderTotals, PaymentMethodModel } from '../../../records/food-order.ts';
import {
  amountBelowWalletMinimum,
  offeredMethods,
  orderCost,
  splitPayment,
  type PaymentInput,
} from './order-payment.ts';

const { AssignedToOrderSubTotal, AssignedToOrderTotal } = DiscountType;

/**
 * All fields are optional, and pay fills the gaps. The tuples keep the table short, so the order
 * of their numbers matters.
 */
interface Case extends Partial<Omit<PaymentInput, 'cost' | 'wallet'>> {
  discountType?: DiscountType | 0;
  total?: number;
  discount?: number;
  /** percentage, number of orders until cashback is spent, maximum cashback of one order */
  rules?: [number, number, number];
  /**
   * The number of orders since cashback was last spent, then the amount collected.
   */
  collected?: [number, number];
  wallet?: [balance: number, maxAmount: number];
}

/**
 * Without rules, cashback is disabled and the three numbers are 0. An omitted discount stays
 * undefined, so that orderCost falls back to its own default of 0.
 */
function pay({ total = 500, discount, discountType = 0, rules, collected = [0, 0], wallet = [0, 0], ...rest }: Case) {
  const [percentage, every, cap] = rules ?? [0, 0, 0];
  const settings: CashbackWalletSettings = {
    PerOrderCashbackEnabled: !!rules,
    PerOrderCashbackPercentage: percentage,
    PerOrderCashbackUseEveryXOrder: every,
    PerOrderMaximumCashbackAmount: cap,
  };
  // The rest is spread last, so a case that sets isWalletUsed overrides the false above it.
  const { cashbackEarned, cashbackLapsed, cashbackUsed, toPay, walletOffer, walletPart } = splitPayment({
    priceAfterCoupon: orderCost(
      { OrderGrandTotalAmount: total, OrderTotalDiscountAmount: discount } as OrderTotals,
      discountType,
    ),
    cashback: { rules: settings, ordersSinceCashbackUse: collected[0], cashbackAmount: collected[1] },
    wallet: { EwalletBalance: wallet[0], MaximumPayAmount: wallet[1] },
    isWalletUsed: false,
    ...rest,
  });
  return { earned: cashbackEarned, lapsed: cashbackLapsed, used: cashbackUsed, toPay, walletOffer, walletPart };
}

describe('the payment of an order', () => {
  // Of 500, 5 % would earn 25, but the cap makes it 20. The count of 3 equals the rule's 3, so all
  // 120 are spent and 380 remain. A maximum of 0 for the wallet means no limit, so its 1000 could
  // pay them.
  const full: Case = { rules: [5, 3, 20], collected: [3, 120], wallet: [1000, 0] };
  const onTotal = { discountType: AssignedToOrderTotal };

  // Only the listed fields are compared. The small order costs 100 - 30 = 70: it uses 70 of the 80
  // collected, 10 lapse, and 10 % earns 7. For half a dollar, 5 % of 250 is 12.5 and becomes 13.
  // For whole cents, 0.3 - 0.1 is slightly below 0.2 in floating point, so without rounding the
  // wallet's part would not be exactly 0.2.
  it.each<[string, Case, Partial<ReturnType<typeof pay>>]>([
    ['cashback is spent', full, { earned: 20, lapsed: 0, used: 120, toPay: 380, walletOffer: 380, walletPart: 0 }],
    ['the wallet pays the rest', { ...full, isWalletUsed: true }, { used: 120, walletPart: 380, toPay: 0 }],
    ['the wallet has a cap', { ...full, wallet: [1000, 100], isWalletUsed: true }, { walletPart: 100, toPay: 280 }],
    [
      'a coupon counts before wallet and cashback',
      { ...full, ...onTotal, discount: 50, isWalletUsed: true },
      { used: 120, walletPart: 330, toPay: 0 },
    ],
    [
      'it is not the order for spending',
      { ...full, collected: [2, 120] },
      { earned: 20, lapsed: 0, used: 0, toPay: 500 },
    ],
    ['nothing is earned', { ...full, rules: [0, 3, 20] }, { earned: 0, used: 0, toPay: 500 }],
    [
      'a small order leaves cashback over',
      { ...onTotal, total: 100, discount: 30, rules: [10, 3, 0], collected: [3, 80] },
      { earned: 7, lapsed: 10, used: 70, toPay: 0 },
    ],
    ['there is nothing left for cashback', { ...full, ...onTotal, discount: 500 }, { used: 0, lapsed: 120, toPay: 0 }],
    ['half a dollar of cashback goes up', { total: 250, rules: [5, 3, 0] }, { earned: 13 }],
    [
      'a coupon on the sub-total is inside the grand total',
      { discountType: AssignedToOrderSubTotal, total: 490, discount: 10 },
      { toPay: 490 },
    ],
    [
      'a coupon above the total takes nothing from the wallet',
      { ...onTotal, total: 20, discount: 30, wallet: [10, 0], isWalletUsed: true },
      { walletPart: 0, toPay: 0 },
    ],
    [
      'sums are whole cents',
      { ...onTotal, total: 0.3, discount: 0.1, wallet: [0.2, 0], isWalletUsed: true },
      { walletPart: 0.2, toPay: 0 },
    ],
  ])('%s', (_name, given, expected) => expect(pay(given)).toMatchObject(expected));
});

it('computes the amount missing to the minimum order for the wallet', () => {
  const missing = (minimum: number, subTotal: number, discount: number) =>
    amountBelowWalletMinimum(
      { SubTotalAmount: subTotal, SubTotalDiscountAmount: discount } as OrderTotals,
      { MinimumOrderSubTotalAmount: minimum } as PaymentMethodModel,
    );
  // The discount lowers the sub-total first: 300 - (260 - 10) = 50. Reaching the minimum exactly
  // leaves 0, and a minimum of 0 means there is none.
  expect([missing(300, 260, 10), missing(250, 260, 10), missing(0, 0, 0)]).toEqual([50, 0, 0]);
});

describe('the payment method', () => {
  const option = (name: string) => ({ PaymentMethodSystemName: name, Name: name, ShortName: name, Selected: false });
  // The wallet is recognised by its system name alone, so this string has to equal the constant
  // that isWallet compares with.
  const [cash, card, wallet] = ['cash', 'card', 'Payments.EWallet'].map(option);

  // Each row holds the name, the methods, the method chosen before, [toPay, walletPart,
  // isFreeTrial], and then the expected offer and selection. A removed choice gives undefined only
  // while several methods are left; with cash alone, cash is selected.
  it.each([
    ['stays while something is to pay', [cash, card, wallet], 'card', [100, 400], [cash, card], card],
    ['is the wallet when it pays everything', [cash, card, wallet], 'card', [0, 500], [wallet], wallet],
    [
      'is no longer the wallet when the wallet pays nothing',
      [cash, card, wallet],
      'Payments.EWallet',
      [500, 0],
      [cash, card],
      cash,
    ],
    ['stays when a coupon pays everything', [cash, card, wallet], 'card', [0, 0], [cash, card], card],
    [
      'has to be chosen again if the operator has removed it',
      [cash, card],
      'points',
      [500, 0],
      [cash, card],
      undefined,
    ],
    ['is the only one left', [cash, wallet], 'card', [500, 0], [cash], cash],
    ['is the wallet without another one', [wallet], undefined, [500, 0], [wallet], wallet],
    ['is undefined if none is offered', [], undefined, [500, 0], [], undefined],
    ['is the wallet for a free trial', [cash, card, wallet], 'card', [0, 0, true], [wallet], wallet],
  ])('%s', (_name, methods, chosen, [toPay, walletPart, isFreeTrial], offered, method) => {
    // The cast is enough because offeredMethods reads only these two amounts.
    const amounts = { toPay, walletPart } as ReturnType<typeof splitPayment>;
    expect(offeredMethods(methods, chosen, amounts, !!isFreeTrial)).toEqual({ offered, method });
  });
});
