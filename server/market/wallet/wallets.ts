import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';
import { cents } from '../money.ts';

interface Start {
  ledger?: { at: string; by: string; amount: number; remark: string }[];
  payouts?: { amount: number; status: string }[];
}

/** A movement in a wallet, in dollars: money that leaves is negative. */
interface WalletEntry {
  at: number;
  /** Who moved it: "Member" for the customer. */
  by: string;
  amount: number;
  /** HTML */
  remark: string;
}

const tooLittle = [
  'Your wallet doesn’t hold enough for this.',
  'No hay suficiente saldo en tu monedero.',
  'رصيد محفظتك لا يكفي لذلك.',
] as const;

const start = (customerId: number): Start =>
  (people.people.find(({ id }) => id === customerId) as { wallet?: Start } | undefined)?.wallet ?? {};

/** The customers' money with the market, in dollars. It moves by entries alone: a balance is their sum. */
export class Wallets {
  private readonly clock: Clock;
  /** By customer, newest first. */
  private readonly ledgers: Map<number, WalletEntry[]>;

  constructor(clock: Clock) {
    this.clock = clock;
    this.ledgers = new Map(
      people.people.map(({ id }) => [
        id,
        (start(id).ledger ?? []).map(({ amount, at, by, remark }) => ({ at: clock.at(at), by, amount, remark })),
      ]),
    );
  }

  balance(customerId: number): number {
    return cents((this.ledgers.get(customerId) ?? []).reduce((sum, { amount }) => sum + amount, 0));
  }

  /** What transfers, payouts and orders may take: not what waits to be paid out. */
  free(customerId: number): number {
    const waiting = (start(customerId).payouts ?? []).filter(({ status }) => status === 'Pending');
    return Math.max(0, cents(this.balance(customerId) - waiting.reduce((sum, { amount }) => sum + amount, 0)));
  }

  /** The market gives money, for example back. */
  credit(customerId: number, amount: number, remark: string): void {
    this.enter(customerId, { by: 'Korvalo', amount, remark });
  }

  /** The customer spends money. */
  pay(customerId: number, amount: number, remark: string): void {
    if (amount > this.free(customerId)) throw new Refusal(tooLittle);
    this.enter(customerId, { by: 'Member', amount: -amount, remark });
  }

  private enter(customerId: number, entry: Omit<WalletEntry, 'at'>): void {
    const amount = cents(entry.amount);
    const ledger = this.ledgers.get(customerId) ?? [];
    if (amount) this.ledgers.set(customerId, [{ ...entry, amount, at: this.clock.now() }, ...ledger]);
  }
}
