import people from '../../data/life/people.json' with { type: 'json' };
import { demoTexts } from '../../data/translations.ts';
import { Refusal } from '../../refusal.ts';
import { fillPlaceholders, escapeHtml, inEachLanguage, translate, type Texts } from '../../texts.ts';
import { fullName, type Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { roundToCents, fromDollars, roundDollars, toDollars } from '../money.ts';
import { refundText } from '../orders/refund.ts';

interface DemoWallet {
  ledger: { at: string; by: string; amount: number; remark: string }[];
}

/** A change of a wallet's balance, in dollars. Payments are negative. */
export interface WalletEntry {
  createdAt: number;
  /**
   * Who made the change: "Member" is the customer, "member", with a small letter, is another customer, and "Korvalo" is
   * the operator.
   */
  author: string;
  amount: number;
  /** Contains HTML. */
  remark: Texts;
}

const balanceTooLowText = [
  'Your wallet doesn’t hold enough for this.',
  'No hay suficiente saldo en tu monedero.',
  'رصيد محفظتك لا يكفي لذلك.',
] as const;
const sentRemark = ['To {0}: {1}', 'Para {0}: {1}', 'إلى {0}: {1}'] as const;
const receivedRemark = ['From {0}: {1}', 'De {0}: {1}', 'من {0}: {1}'] as const;

/** The customers' wallets, in dollars. A balance is always the sum of the wallet's entries. */
export class Wallets {
  private readonly market: Market;
  /** The entries of each customer, newest first. */
  private readonly ledgers: Map<number, WalletEntry[]>;

  constructor(market: Market) {
    this.market = market;
    this.ledgers = new Map(
      people.people.map((person) => {
        const { ledger } = (person as { wallet?: DemoWallet }).wallet ?? { ledger: [] };
        const entries = ledger.map(({ amount, at, by, remark }) => ({
          createdAt: market.clock.parseMoment(at),
          author: by,
          amount,
          remark: demoTexts(remark),
        }));
        return [person.id, entries];
      }),
    );
  }

  entries(customerId: number): readonly WalletEntry[] {
    return this.ledgers.get(customerId) ?? [];
  }

  balance(customerId: number): number {
    return roundDollars(this.entries(customerId).reduce((sum, { amount }) => sum + amount, 0));
  }

  /** The amount that the customer can spend, without the money that is reserved for withdrawals. */
  availableDollars(customerId: number): number {
    return Math.max(0, roundDollars(this.balance(customerId) - this.market.payouts.pendingAmount(customerId)));
  }

  /** The money in the wallet, in the customer's currency. A part of it can be reserved for withdrawals. */
  amountsForCustomer({ currency, id }: Customer): { total: number; available: number; reserved: number } {
    const availableMoney = fromDollars(this.availableDollars(id), currency);
    const reservedMoney = fromDollars(this.market.payouts.pendingAmount(id), currency);
    return { total: roundToCents(availableMoney + reservedMoney), available: availableMoney, reserved: reservedMoney };
  }

  /**
   * Converts an amount to dollars. If it is all that the customer can spend, the result is exactly
   * `availableDollars()`, so that no fraction of a cent remains.
   */
  toWalletDollars({ currency, id }: Customer, amount: number): number {
    const available = this.availableDollars(id);
    return amount === fromDollars(available, currency) ? available : toDollars(amount, currency);
  }

  /** Refunds money, and notifies the customer. */
  refund(customerId: number, amount: number, remark: Texts): void {
    this.addEntry(customerId, { author: 'Korvalo', amount, remark });
    const { currency } = this.market.customers.byId(customerId)!;
    const money = fromDollars(amount, currency);
    if (!money) return;
    const message = inEachLanguage(
      (language) => `${translate(remark, language)}. ${refundText({ currency, money }, language)}`,
    );
    this.market.notifications.notify(customerId, message);
  }

  deposit(customerId: number, amount: number, remark: Texts): void {
    this.addEntry(customerId, { author: 'Member', amount, remark });
  }

  pay(customerId: number, amount: number, remark: Texts): void {
    if (amount > this.availableDollars(customerId)) throw new Refusal(balanceTooLowText);
    this.addEntry(customerId, { author: 'Member', amount: -amount, remark });
  }

  /** Moves money to another customer's wallet. The note is plain text, and is converted to HTML for the remarks. */
  transfer(sender: Customer, receiver: Customer, amount: number, note: string): void {
    this.pay(sender.id, amount, fillPlaceholders(sentRemark, escapeHtml(fullName(receiver)), escapeHtml(note)));
    const remark = fillPlaceholders(receivedRemark, escapeHtml(fullName(sender)), escapeHtml(note));
    this.addEntry(receiver.id, { author: 'member', amount, remark });
  }

  private addEntry(customerId: number, entry: Omit<WalletEntry, 'createdAt'>): void {
    if (!roundToCents(entry.amount)) return;
    this.ledgers.set(customerId, [{ ...entry, createdAt: this.market.clock.now() }, ...this.entries(customerId)]);
  }
}
