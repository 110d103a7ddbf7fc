import { LoginResult } from '../../../src/utility/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { hash, matches } from '../account/customers.ts';
import type { Clock } from '../clock.ts';
import { cents } from '../money.ts';

interface Row {
  at: string;
  by: string;
  amount: number;
  remark: string;
  order?: number;
}

interface Start {
  password?: string | null;
  ledger?: Row[];
  payouts?: { amount: number; status: string }[];
}

/** A movement in a wallet, in dollars: money that leaves is negative. */
export interface WalletEntry {
  at: number;
  /** Who moved it: "Member" for the customer. */
  by: string;
  amount: number;
  /** HTML */
  remark: string;
  orderId?: number;
}

interface Wallet {
  /** Absent until the customer has set one. */
  password?: string;
  /** Newest first. */
  entries: WalletEntry[];
  /** Waits to be paid out: no longer free to spend. */
  reserved: number;
  wrongTries: number;
  lockedUntil: number;
  /** The login that has typed the right password since the last order. */
  opener?: string;
}

const mostTries = 5;
const lockTime = 15 * 60_000;

const wrongPassword = [
  'That isn’t your wallet password. Try again.',
  'Esa no es la contraseña de tu monedero. Inténtalo de nuevo.',
  'كلمة مرور المحفظة غير صحيحة. حاول مرة أخرى.',
] as const;
const locked = [
  'Too many wrong passwords. Your wallet opens again in {0} minutes.',
  'Demasiadas contraseñas incorrectas. Tu monedero se abrirá de nuevo en {0} minutos.',
  'محاولات خاطئة كثيرة. ستُفتح محفظتك من جديد بعد {0} دقيقة.',
] as const;
const tooLittle = [
  'Your wallet doesn’t hold enough for this.',
  'No hay suficiente saldo en tu monedero.',
  'رصيد محفظتك لا يكفي لذلك.',
] as const;

/** The customers' money with the market, in dollars. */
export class Wallets {
  private readonly clock: Clock;
  private readonly wallets: Map<number, Wallet>;

  constructor(clock: Clock) {
    this.clock = clock;
    this.wallets = new Map(
      people.people.map((person) => {
        const { ledger = [], password, payouts = [] } = ('wallet' in person ? person.wallet : {}) as Start;
        return [
          person.id,
          {
            password: password ? hash(password) : undefined,
            entries: ledger.map(({ at, order, ...row }) => ({ ...row, at: clock.at(at), orderId: order })),
            reserved: payouts.reduce((sum, { amount, status }) => sum + (status === 'Pending' ? amount : 0), 0),
            wrongTries: 0,
            lockedUntil: 0,
          },
        ];
      }),
    );
  }

  private of(customerId: number): Wallet {
    const wallet = this.wallets.get(customerId) ?? { entries: [], reserved: 0, wrongTries: 0, lockedUntil: 0 };
    this.wallets.set(customerId, wallet);
    return wallet;
  }

  /** Every movement, newest first. */
  entries(customerId: number): readonly WalletEntry[] {
    return this.of(customerId).entries;
  }

  balance(customerId: number): number {
    return cents(this.of(customerId).entries.reduce((sum, { amount }) => sum + amount, 0));
  }

  /** What transfers, payouts and orders may take. */
  free(customerId: number): number {
    return Math.max(0, cents(this.balance(customerId) - this.of(customerId).reserved));
  }

  /** The market gives money, for example back. */
  credit(customerId: number, amount: number, remark: string, orderId?: number): void {
    this.move(customerId, { by: 'Korvalo', amount, remark, orderId });
  }

  /** The customer spends money. */
  pay(customerId: number, amount: number, remark: string, orderId?: number): void {
    if (amount > this.free(customerId)) throw new Refusal(tooLittle);
    this.move(customerId, { by: 'Member', amount: -amount, remark, orderId });
  }

  private move(customerId: number, entry: Omit<WalletEntry, 'at'>): void {
    if (entry.amount)
      this.of(customerId).entries.unshift({ ...entry, amount: cents(entry.amount), at: this.clock.now() });
  }

  hasPassword(customerId: number): boolean {
    return !!this.of(customerId).password;
  }

  /** Opens the wallet for the next order of a login. A few wrong passwords lock it for a while. */
  open(customerId: number, login: string, typed: string): void {
    const wallet = this.of(customerId);
    const now = this.clock.now();
    if (wallet.password && wallet.lockedUntil > now) {
      const minutes = Math.ceil((wallet.lockedUntil - now) / 60_000);
      throw new Refusal(locked, [minutes], { Status: LoginResult.LockedOut });
    }
    if (wallet.password && !matches(typed, wallet.password)) {
      wallet.wrongTries = (wallet.wrongTries + 1) % mostTries;
      if (!wallet.wrongTries) wallet.lockedUntil = now + lockTime;
      throw new Refusal(wrongPassword, [], { Status: LoginResult.WrongPassword });
    }
    wallet.wrongTries = 0;
    wallet.opener = login;
  }

  isOpen(customerId: number, login: string): boolean {
    return !this.hasPassword(customerId) || this.of(customerId).opener === login;
  }

  close(customerId: number): void {
    this.of(customerId).opener = undefined;
  }
}
