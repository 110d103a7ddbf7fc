import { ApiResultStatus } from '../../../src/common/enums.ts';
import { parseAmount } from '../../../src/common/typed-numbers.ts';
import { labelTexts } from '../../data/labels.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { fromDollars, roundDollars, formatAmount } from '../money.ts';
import { WalletRequests } from './requests.ts';

export const { payoutMinimum } = people.settings;

export interface Payout {
  id: number;
  customerId: number;
  createdAt: number;
  /** In dollars. */
  amount: number;
  status: 'Pending' | 'Confirm' | 'Un-confirm' | 'Cancelled' | 'Rejected';
  remark: string;
  decidedAt?: number;
  isCancelledByCustomer?: boolean;
}

type DemoPayout = Omit<Payout, 'createdAt' | 'customerId' | 'remark' | 'decidedAt'> & {
  at: string; // when it was requested: "-2d 20:14" is two days before the start of the server, at 20:14
  remark?: string;
  decided?: string; // when the operator decided, in the same format
};

const minutesUntilDecision = 3;
const maxRemarkLength = 100;

const belowMinimumText = [
  'The smallest withdrawal is {0}.',
  'El retiro mínimo es de {0}.',
  'أقل مبلغ للسحب هو {0}.',
] as const;
const balanceTooLowText = [
  'Your wallet doesn’t hold that much. You can withdraw up to {0}.',
  'Tu monedero no tiene tanto. Puedes retirar hasta {0}.',
  'رصيد محفظتك لا يكفي. يمكنك سحب {0} كحد أقصى.',
] as const;
const notCancellableText = [
  'This withdrawal can’t be cancelled any more.',
  'Este retiro ya no se puede cancelar.',
  'لم يعد من الممكن إلغاء هذا السحب.',
] as const;
const paidOutRemark = [
  'Paid out to your bank account',
  'Abonado en tu cuenta bancaria',
  'دُفع إلى حسابك البنكي',
] as const;

/** The customers' requests to withdraw money. The amount is reserved until the operator has decided. */
export class Payouts extends WalletRequests<Payout> {
  private readonly market: Market;

  constructor(market: Market) {
    super(
      people.people.flatMap((person) => {
        const { payouts = [] } = (person as { wallet?: { payouts?: DemoPayout[] } }).wallet ?? {};
        return payouts.map(({ at, decided, remark = '', ...rest }) => {
          const times = {
            createdAt: market.clock.parseMoment(at),
            decidedAt: decided ? market.clock.parseMoment(decided) : undefined,
          };
          return { ...rest, ...times, customerId: person.id, remark };
        });
      }),
    );
    this.market = market;
  }

  /** The sum of the payouts that the operator hasn't decided yet, in dollars. */
  pendingAmount(customerId: number): number {
    const pendingPayouts = this.ofCustomer(customerId).filter(({ status }) => status === 'Pending');
    return roundDollars(pendingPayouts.reduce((sum, { amount }) => sum + amount, 0));
  }

  request(customer: Customer, typedAmount: string, note: string): void {
    const { clock, wallets } = this.market;
    const { currency, id: customerId } = customer;
    const requestedAmount = parseAmount(typedAmount);
    if (!requestedAmount) throw new Refusal(labelTexts('Admin.Ewallet.EnterAmount'));
    const minimum = fromDollars(payoutMinimum, currency);
    if (requestedAmount < minimum) {
      throw new Refusal(belowMinimumText, [formatAmount(minimum, currency)], {
        Status: ApiResultStatus.EwallletAmountShouldGreaterError,
      });
    }
    const remark = note.trim().slice(0, maxRemarkLength);
    if (!remark) throw new Refusal(labelTexts('Admin.Ewallet.EnterRemark'));
    const amount = wallets.toWalletDollars(customer, requestedAmount);
    const available = wallets.availableDollars(customerId);
    if (amount > available)
      throw new Refusal(balanceTooLowText, [formatAmount(fromDollars(available, currency), currency)]);
    const payout = this.add({ customerId, createdAt: clock.now(), amount, status: 'Pending', remark });
    clock.schedule(minutesUntilDecision, () => this.confirm(payout));
  }

  /**
   * Cancels a payout. If the customer has already cancelled it, the result is "done" again: the first reply may have
   * been lost. The two other results mean that the operator has confirmed or cancelled the payout before.
   */
  cancel(customer: Customer, id: unknown): 'done' | 'confirmed before' | 'cancelled before' {
    const payout = this.find(customer, id);
    switch (payout.status) {
      case 'Pending':
        this.decide(payout, 'Cancelled');
        payout.isCancelledByCustomer = true;
        return 'done';
      case 'Confirm':
        return 'confirmed before';
      case 'Cancelled':
        return payout.isCancelledByCustomer ? 'done' : 'cancelled before';
      default:
        throw new Refusal(notCancellableText);
    }
  }

  // ---- the operator's decisions

  confirm(payout: Payout): void {
    if (!this.decide(payout, 'Confirm')) return;
    this.market.wallets.pay(payout.customerId, payout.amount, paidOutRemark);
  }

  /** Returns false if the request was already decided or cancelled. */
  decide(payout: Payout, status: Payout['status']): boolean {
    if (payout.status !== 'Pending') return false;
    Object.assign(payout, { status, decidedAt: this.market.clock.now() });
    return true;
  }
}
