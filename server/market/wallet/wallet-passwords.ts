import { randomInt } from 'node:crypto';
import { LoginResult } from '../../../src/common/enums.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { translate } from '../../texts.ts';
import { hashPassword, matchesHash, type Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';
import type { Outbox } from '../outbox.ts';
import type { Settings } from '../settings.ts';
import { AttemptLimiter } from '../attempt-limiter.ts';

interface PasswordState {
  password: string;
  /** The token of the login that has entered the password since the last order. */
  openedByLogin?: string;
  /** The tokens of the logins that have entered the password and can transfer money. */
  verifiedLogins: Set<string>;
}

const maxWrongPasswords = 5;
const lockMinutes = 15;
const minCharacters = 6;
/** The first password of a wallet can be shorter than later ones. */
const minCharactersOfFirst = 4;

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
const noPassword = [
  'Your wallet has no password yet.',
  'Tu monedero aún no tiene contraseña.',
  'ليس لمحفظتك كلمة مرور بعد.',
] as const;
const hasPassword = [
  'Your wallet has a password already.',
  'Tu monedero ya tiene contraseña.',
  'لمحفظتك كلمة مرور بالفعل.',
] as const;
const newPasswordRefused = [
  'Choose a new password of at least {0} characters, and type it the same way twice.',
  'Elige una contraseña nueva de al menos {0} caracteres y escríbela igual dos veces.',
  'اختر كلمة مرور جديدة من {0} خانات على الأقل، واكتبها مرتين بالطريقة نفسها.',
] as const;
const newPassword = [
  'Your new wallet password is {0}.',
  'La nueva contraseña de tu monedero es {0}.',
  'كلمة المرور الجديدة لمحفظتك هي {0}.',
] as const;

export class WalletPasswords {
  private readonly outbox: Outbox;
  private readonly settings: Settings;
  private readonly states: Map<number, PasswordState>;
  /** Counts wrong passwords for each customer, so that a new password doesn't start the count again. */
  private readonly attemptLimiter: AttemptLimiter;

  constructor(clock: Clock, outbox: Outbox, settings: Settings) {
    this.outbox = outbox;
    this.settings = settings;
    this.attemptLimiter = new AttemptLimiter(clock, maxWrongPasswords, lockMinutes);
    this.states = new Map(
      people.people.flatMap((person) => {
        const { password = null } = 'wallet' in person ? (person.wallet as { password?: string | null }) : {};
        return password ? [[person.id, createState(password)]] : [];
      }),
    );
  }

  isSet(customerId: number): boolean {
    return this.states.has(customerId);
  }

  /**
   * Whether the customer has to enter a password to pay from the wallet. Transfers need one even if the operator has
   * switched this off.
   */
  isRequired(customerId: number): boolean {
    return this.settings.wallet.hasPasswords && this.isSet(customerId);
  }

  // ---- entering the password

  /** Checks the password, so that the login can pay for its next order from the wallet. */
  open(customerId: number, login: string, typed: string): void {
    if (this.isRequired(customerId)) this.check(customerId, typed).openedByLogin = login;
  }

  isOpen(customerId: number, login: string): boolean {
    return !this.isRequired(customerId) || this.states.get(customerId)?.openedByLogin === login;
  }

  close(customerId: number): void {
    const state = this.states.get(customerId);
    if (state) state.openedByLogin = undefined;
  }

  /** Checks the password, so that the login can transfer money. */
  verify(customerId: number, login: string, typed: string): void {
    this.check(customerId, typed).verifiedLogins.add(login);
  }

  isVerified(customerId: number, login: string): boolean {
    return !!this.states.get(customerId)?.verifiedLogins.has(login);
  }

  /** Checks a password. Several wrong ones lock the wallet for some minutes. */
  private check(customerId: number, typed: string): PasswordState {
    const state = this.states.get(customerId);
    if (!state) throw new Refusal(noPassword, [], { Status: LoginResult.PasswordNotSet });
    const minutes = this.attemptLimiter.minutesToWait(customerId);
    if (minutes) throw new Refusal(locked, [minutes], { Status: LoginResult.LockedOut });
    const isRight = matchesHash(typed, state.password);
    this.attemptLimiter.record(customerId, isRight);
    if (!isRight) throw new Refusal(wrongPassword, [], { Status: LoginResult.WrongPassword });
    return state;
  }

  // ---- setting the password

  set(customerId: number, password: string, repeated: string): void {
    if (this.isSet(customerId)) throw new Refusal(hasPassword);
    if (password !== repeated || password.length < minCharactersOfFirst)
      throw new Refusal(newPasswordRefused, [minCharactersOfFirst]);
    this.states.set(customerId, createState(password));
  }

  /** Sets a new password. All other logins have to enter it. */
  change(customerId: number, login: string, old: string, password: string, repeated: string): void {
    this.check(customerId, old);
    if (password === old || password !== repeated || password.length < minCharacters)
      throw new Refusal(newPasswordRefused, [minCharacters]);
    this.states.set(customerId, createState(password, login));
  }

  sendNewPassword({ email, id, language }: Customer): void {
    if (!this.isSet(id)) throw new Refusal(noPassword);
    const password = String(randomInt(1_000_000)).padStart(minCharacters, '0');
    this.states.set(id, createState(password));
    this.outbox.send(email, translate(newPassword, language, password));
  }
}

const createState = (password: string, ...verified: string[]): PasswordState => ({
  password: hashPassword(password),
  verifiedLogins: new Set(verified),
});
