import { LoginResult } from '../../../src/utility/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { hash, matches } from '../account/customers.ts';
import type { Clock } from '../clock.ts';

interface Lock {
  password: string;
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
/** The passwords of those wallets that have one, and who has typed them. */
export class WalletPasswords {
  private readonly clock: Clock;
  private readonly locks: Map<number, Lock>;

  constructor(clock: Clock) {
    this.clock = clock;
    this.locks = new Map(
      people.people.flatMap((person) => {
        const { password = null } = 'wallet' in person ? (person.wallet as { password?: string | null }) : {};
        return password ? [[person.id, { password: hash(password), wrongTries: 0, lockedUntil: 0 }]] : [];
      }),
    );
  }

  isSet(customerId: number): boolean {
    return this.locks.has(customerId);
  }

  /** Opens the wallet for the next order of a login. A few wrong passwords lock it for a while. */
  open(customerId: number, login: string, typed: string): void {
    const lock = this.locks.get(customerId);
    if (!lock) return;
    const now = this.clock.now();
    if (lock.lockedUntil > now) {
      const minutes = Math.ceil((lock.lockedUntil - now) / 60_000);
      throw new Refusal(locked, [minutes], { Status: LoginResult.LockedOut });
    }
    if (!matches(typed, lock.password)) {
      lock.wrongTries = (lock.wrongTries + 1) % mostTries;
      if (!lock.wrongTries) lock.lockedUntil = now + lockTime;
      throw new Refusal(wrongPassword, [], { Status: LoginResult.WrongPassword });
    }
    lock.wrongTries = 0;
    lock.opener = login;
  }

  isOpen(customerId: number, login: string): boolean {
    const lock = this.locks.get(customerId);
    return !lock || lock.opener === login;
  }

  close(customerId: number): void {
    const lock = this.locks.get(customerId);
    if (lock) lock.opener = undefined;
  }
}
