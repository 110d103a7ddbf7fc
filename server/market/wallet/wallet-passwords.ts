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
  passwordHash: string;
  /** The token of the login in which the password was entered to pay. This login can pay for one order. */
  paymentLoginToken?: string;
  /** The tokens of the logins that can transfer money, because the password was entered in them. */
  transferLoginTokens: Set<string>;
}

const maxWrongPasswords = 5;
const lockMinutes = 15;
const minPasswordLength = 6;
/** The app's form for the first password accepts shorter ones than its form for changing the password. */
const minFirstPasswordLength = 4;

const wrongPasswordText = [
  'That isn’t your wallet password. Try again.',
  'Esa no es la contraseña de tu monedero. Inténtalo de nuevo.',
  'كلمة مرور المحفظة غير صحيحة. حاول مرة أخرى.',
] as const;
const lockedText = [
  'Too many wrong passwords. Your wallet opens again in {0} minutes.',
  'Demasiadas contraseñas incorrectas. Tu monedero se abrirá de nuevo en {0} minutos.',
  'محاولات خاطئة كثيرة. ستُفتح محفظتك من جديد بعد {0} دقيقة.',
] as const;
const noPasswordText = [
  'Your wallet has no password yet.',
  'Tu monedero aún no tiene contraseña.',
  'ليس لمحفظتك كلمة مرور بعد.',
] as const;
const passwordExistsText = [
  'Your wallet has a password already.',
  'Tu monedero ya tiene contraseña.',
  'لمحفظتك كلمة مرور بالفعل.',
] as const;
const newPasswordRefusedText = [
  'Choose a new password of at least {0} characters, and type it the same way twice.',
  'Elige una contraseña nueva de al menos {0} caracteres y escríbela igual dos veces.',
  'اختر كلمة مرور جديدة من {0} خانات على الأقل، واكتبها مرتين بالطريقة نفسها.',
] as const;
const newPasswordText = [
  'Your new wallet password is {0}.',
  'La nueva contraseña de tu monedero es {0}.',
  'كلمة المرور الجديدة لمحفظتك هي {0}.',
] as const;

export class WalletPasswords {
  private readonly outbox: Outbox;
  private readonly settings: Settings;
  private readonly states: Map<number, PasswordState>;
  /** Counts the wrong passwords of each customer. */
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

  /** Whether the customer has to enter the password to pay from the wallet. Transfers always need the password. */
  isRequired(customerId: number): boolean {
    return this.settings.wallet.hasPasswords && this.isSet(customerId);
  }

  // ---- entering the password

  /** Checks the password, if one is needed. Then the login can pay for its next order from the wallet. */
  unlockPayment(customerId: number, loginToken: string, typedPassword: string): void {
    if (this.isRequired(customerId)) this.check(customerId, typedPassword).paymentLoginToken = loginToken;
  }

  canPay(customerId: number, loginToken: string): boolean {
    return !this.isRequired(customerId) || this.states.get(customerId)?.paymentLoginToken === loginToken;
  }

  lockPayment(customerId: number): void {
    const state = this.states.get(customerId);
    if (state) state.paymentLoginToken = undefined;
  }

  /** Checks the password, so that the login can transfer money. */
  verify(customerId: number, loginToken: string, typedPassword: string): void {
    this.check(customerId, typedPassword).transferLoginTokens.add(loginToken);
  }

  canTransfer(customerId: number, loginToken: string): boolean {
    return !!this.states.get(customerId)?.transferLoginTokens.has(loginToken);
  }

  /** Checks a password. Several wrong ones lock the wallet for some minutes. */
  private check(customerId: number, typedPassword: string): PasswordState {
    const state = this.states.get(customerId);
    if (!state) throw new Refusal(noPasswordText, [], { Status: LoginResult.PasswordNotSet });
    const minutes = this.attemptLimiter.minutesToWait(customerId);
    if (minutes) throw new Refusal(lockedText, [minutes], { Status: LoginResult.LockedOut });
    const isRight = matchesHash(typedPassword, state.passwordHash);
    this.attemptLimiter.record(customerId, isRight);
    if (!isRight) throw new Refusal(wrongPasswordText, [], { Status: LoginResult.WrongPassword });
    return state;
  }

  // ---- setting the password

  set(customerId: number, password: string, repeated: string): void {
    if (this.isSet(customerId)) throw new Refusal(passwordExistsText);
    if (password !== repeated || password.length < minFirstPasswordLength)
      throw new Refusal(newPasswordRefusedText, [minFirstPasswordLength]);
    this.states.set(customerId, createState(password));
  }

  /** Sets a new password. Other logins have to enter it before they can transfer money again. */
  change(customerId: number, loginToken: string, oldPassword: string, password: string, repeated: string): void {
    this.check(customerId, oldPassword);
    if (password === oldPassword || password !== repeated || password.length < minPasswordLength)
      throw new Refusal(newPasswordRefusedText, [minPasswordLength]);
    this.states.set(customerId, createState(password, loginToken));
  }

  sendNewPassword({ email, id, language }: Customer): void {
    if (!this.isSet(id)) throw new Refusal(noPasswordText);
    const password = String(randomInt(1_000_000)).padStart(minPasswordLength, '0');
    this.states.set(id, createState(password));
    this.outbox.send(email, translate(newPasswordText, language, password));
  }
}

const createState = (password: string, ...transferLoginTokens: string[]): PasswordState => ({
  passwordHash: hashPassword(password),
  transferLoginTokens: new Set(transferLoginTokens),
});
