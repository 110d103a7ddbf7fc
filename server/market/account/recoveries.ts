import { msPerMinute } from '../../../src/common/durations.ts';
import { randomInt } from 'node:crypto';
import { OtpType } from '../../../src/common/enums.ts';
import type { PasswordChange } from '../../../src/records/account.ts';
import { labelTexts } from '../../data/labels.ts';
import { Refusal, textFromRequest } from '../../refusal.ts';
import { translate, type LanguageId } from '../../texts.ts';
import type { Market } from '../market.ts';
import type { Customer } from './customers.ts';

const codeLifetimeMs = 15 * msPerMinute;
const [minPasswordLength, maxPasswordLength] = [8, 20];
/** The app's form for changing the password accepts shorter ones than its form for a forgotten password. */
const minLengthOfChangedPassword = 6;

const recoveryExpiredText = [
  'This took too long. Start again with your email address.',
  'Ha pasado demasiado tiempo. Empieza de nuevo con tu correo.',
  'استغرق هذا وقتًا طويلًا. ابدأ من جديد ببريدك الإلكتروني.',
] as const;
const wrongLengthText = [
  'Choose a password of {0} to {1} characters.',
  'Elige una contraseña de {0} a {1} caracteres.',
  'اختر كلمة مرور من {0} إلى {1} خانة.',
] as const;
const operatorWillWriteText = [
  'You asked for a new password. We’ll get in touch with you shortly.',
  'Has pedido una contraseña nueva. Nos pondremos en contacto contigo en breve.',
  'طلبت كلمة مرور جديدة. سنتواصل معك قريبًا.',
] as const;

export class PasswordRecoveries {
  private readonly market: Market;
  /** The password recoveries that have been started but not finished, by their random ids. */
  private readonly pending = new Map<number, { customer: Customer; expiresAt: number }>();

  constructor(market: Market) {
    this.market = market;
  }

  /**
   * Sends a code by email, and returns the id of the recovery. Both are needed to set a new password. Returns undefined
   * if the operator contacts the customer instead.
   */
  start(customer: Customer, language: LanguageId): number | undefined {
    const { clock, customers, outbox, settings } = this.market;
    if (!settings.canResetPassword) {
      outbox.send(customer.email, translate(operatorWillWriteText, language));
      return undefined;
    }
    const id = randomInt(2 ** 47);
    this.pending.set(id, { customer, expiresAt: clock.now() + codeLifetimeMs });
    customers.sendCodeTo(String(id), OtpType.ForgotPassword, customer.email, language, codeLifetimeMs);
    return id;
  }

  finish(id: number, { code, password, repeated }: Record<'code' | 'password' | 'repeated', string | undefined>): void {
    const { clock, customers } = this.market;
    const recovery = this.pending.get(id);
    if (!recovery || recovery.expiresAt < clock.now()) throw new Refusal(recoveryExpiredText);
    checkNewPassword(textFromRequest(password), textFromRequest(repeated), minPasswordLength);
    customers.acceptCode(String(id), OtpType.ForgotPassword, textFromRequest(code));
    this.pending.delete(id);
    customers.changePassword(recovery.customer, textFromRequest(password));
  }

  /** Changes the password. The current login gets a new token, and all others end. */
  change(customer: Customer, { OldPassword, NewPassword, ConfirmPass }: PasswordChange, token: string): string {
    const { customers } = this.market;
    customers.checkPassword(customer, textFromRequest(OldPassword));
    checkNewPassword(textFromRequest(NewPassword), textFromRequest(ConfirmPass), minLengthOfChangedPassword);
    customers.changePassword(customer, NewPassword, token);
    return customers.renewToken(token);
  }
}

function checkNewPassword(password: string, repeated: string, minLength: number): void {
  if (password.length < minLength || password.length > maxPasswordLength)
    throw new Refusal(wrongLengthText, [minLength, maxPasswordLength]);
  if (password !== repeated) throw new Refusal(labelTexts('Account.Fields.Password.EnteredPasswordsDoNotMatch'));
}
