import { randomInt, randomUUID, scryptSync, timingSafeEqual } from 'node:crypto';
import { ApiResultStatus, OtpType } from '../../../src/common/enums.ts';
import { toLatinDigits } from '../../../src/common/typed-numbers.ts';
import type { LoginRequest, OtpRequest } from '../../../src/records/account.ts';
import { countries } from '../../data/countries.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { NoAccess, Refusal, textFromRequest } from '../../refusal.ts';
import { languages, translate, type LanguageId, type Texts } from '../../texts.ts';
import type { Clock } from '../clock.ts';
import type { Outbox } from '../outbox.ts';
import { AttemptLimiter } from '../attempt-limiter.ts';

type Person = (typeof people.people)[number];

export interface Customer {
  id: number;
  memberNumber: string;
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
  password: string;
  /** The path of the picture, relative to the site's URL; empty if there is none. */
  picture: string;
  referralCode: string;
  status: 'active' | 'inactive' | 'deleted';
  /** The language that was chosen last on any device. Messages that the server sends by itself use it. */
  language: LanguageId;
  /** The currency that was chosen last on any device. New logins start with it. */
  currency: number;
  /** Set if the customer entered a code at registration. The first sign-in before this moment needs no code. */
  needsNoCodeUntil?: number;
}

/**
 * Returns the account, but with the language and the currency of the current device. Setting a field of the returned
 * object changes the account itself.
 */
export const withDeviceSettings = (account: Customer, settings: Pick<Customer, 'currency' | 'language'>): Customer =>
  new Proxy(account, { get: (target, key) => Reflect.get(key in settings ? settings : target, key) as unknown });

const diallingCodePattern = new RegExp(`^(\\+|00)(${countries.map(({ dialling }) => dialling).join('|')}) *`);
/** A phone number as it is stored: in Latin digits and without the country's dialling code. */
export const normalizePhone = (typed: string) => toLatinDigits(typed.trim()).replace(diallingCodePattern, '');

export const fullName = ({ firstName, lastName }: Customer) => `${firstName} ${lastName}`;
/** The name for public reviews: "Maren O." */
export const shortName = ({ firstName, lastName }: Customer) => `${firstName} ${lastName.slice(0, 1)}.`;

interface Session {
  customer: Customer;
  pushId?: string;
  /**
   * False if the login still needs a one-time code. The customer then signs in again with the code, and gets another
   * token.
   */
  isConfirmed: boolean;
  currency: number;
  /**
   * The token that the customer had before. It stays valid until the new token is used, because the reply with the new
   * token can get lost.
   */
  previousToken?: string;
}

interface OneTimeCode {
  value: string;
  expiresAt: number;
  receiver: string;
}

const msPerSecond = 1000;
export const codeLifetimeMs = 60 * msPerSecond;
const maxWrongCodes = 5;
const maxWrongPasswords = 10;

const salt = 'a pinch';
/**
 * Hashes a password. Arabic and other digits are converted to Latin digits first, so that customers can type the same
 * password on any keyboard.
 */
export const hashPassword = (password: string) =>
  scryptSync(toLatinDigits(password), salt, 16, { N: 1024 }).toString('hex');
export const matchesHash = (password: string, hashed: string) =>
  timingSafeEqual(Buffer.from(hashPassword(password)), Buffer.from(hashed));

const wrongPasswordText = [
  'That password isn’t right. Try again.',
  'Esa contraseña no es correcta. Inténtalo de nuevo.',
  'كلمة المرور غير صحيحة. حاول مرة أخرى.',
] as const;
const wrongCodeText = [
  'That code isn’t right. Try again.',
  'Ese código no es correcto. Inténtalo de nuevo.',
  'الرمز غير صحيح. حاول مرة أخرى.',
] as const;
const expiredCodeText = [
  'That code has expired. Try again with a new one.',
  'Ese código ha caducado. Inténtalo de nuevo con otro.',
  'انتهت صلاحية هذا الرمز. حاول مرة أخرى برمز جديد.',
] as const;
const tooManyTriesText = [
  'Too many tries. Wait {0} min, then try again.',
  'Demasiados intentos. Espera {0} min y vuelve a probar.',
  'محاولات كثيرة. حاول مجددًا بعد {0} د.',
] as const;
const notActiveText = [
  'Your account isn’t active yet. We’ll write to you as soon as it is.',
  'Tu cuenta aún no está activa. Te escribiremos en cuanto lo esté.',
  'حسابك غير مفعّل بعد. سنراسلك فور تفعيله.',
] as const;
const codeText = ['Your code is {0}.', 'Tu código es {0}.', 'رمزك هو {0}.'] as const;
const unknownAccountText = [
  'We couldn’t find that account.',
  'No encontramos esa cuenta.',
  'لم نجد هذا الحساب.',
] as const;

export class Customers {
  readonly all: Customer[];
  private readonly sessions = new Map<string, Session>();
  /** The last unused code for each purpose and owner. An owner is a customer, a registration or a password recovery. */
  private readonly codes = new Map<string, OneTimeCode>();
  private readonly passwordLimiter: AttemptLimiter;
  /** Counts wrong codes for each purpose and receiver, so that a new code doesn't start the count again. */
  private readonly codeLimiter: AttemptLimiter;
  private readonly clock: Clock;
  private readonly outbox: Outbox;

  constructor(clock: Clock, outbox: Outbox) {
    this.clock = clock;
    this.outbox = outbox;
    this.passwordLimiter = new AttemptLimiter(clock, maxWrongPasswords, 1);
    this.codeLimiter = new AttemptLimiter(clock, maxWrongCodes, 1);
    const hashes = new Map<string, string>();
    const hashOnce = (password: string) =>
      hashes.get(password) ?? hashes.set(password, hashPassword(password)).get(password)!;
    this.all = people.people.map((person: Person) => ({
      id: person.id,
      memberNumber: person.memberNo,
      firstName: person.firstName,
      lastName: person.lastName,
      email: person.userName,
      phone: person.phone,
      password: hashOnce(person.password),
      picture: person.picture ? `pictures/customer/${person.id}.webp` : '',
      referralCode: person.referralCode ?? '',
      status: person.status as Customer['status'],
      language: languages.find(({ code }) => code === person.language)?.Id ?? 1,
      currency: 1,
    }));
  }

  byId(id: number): Customer | undefined {
    return this.all.find((customer) => customer.id === id);
  }

  /** Finds a customer by email address, member number or phone number. Deleted accounts are left out. */
  find(emailOrNumber: string, diallingCode?: string): Customer | undefined {
    const normalized = normalizePhone(emailOrNumber).toLowerCase();
    if (!normalized) return undefined;
    const isDiallingCodeValid = !diallingCode || countries.some(({ dialling }) => dialling === diallingCode);
    return this.all.find(
      ({ email, memberNumber, phone, status }) =>
        status !== 'deleted' &&
        (email.toLowerCase() === normalized ||
          memberNumber.toLowerCase() === normalized ||
          (isDiallingCodeValid && phone === normalized)),
    );
  }

  byReferralCode(code: string): Customer | undefined {
    return this.all.find(({ referralCode }) => referralCode && referralCode === code.trim().toUpperCase());
  }

  add(customer: Omit<Customer, 'id' | 'memberNumber' | 'referralCode'>): Customer {
    const id = Math.max(...this.all.map((one) => one.id)) + 1;
    const newCustomer = { ...customer, id, memberNumber: `KV${17_000 + (id - 1000) * 7}`, referralCode: `FRIEND${id}` };
    this.all.push(newCustomer);
    return newCustomer;
  }

  /**
   * Returns the customer whose login has this token. The login's previous token is no longer valid after that. Returns
   * undefined if the login has ended or still needs a one-time code. Throws if the account was deleted.
   */
  byToken(token: string): Customer | undefined {
    const session = this.sessions.get(token);
    if (session?.customer.status === 'deleted') throw new NoAccess(410);
    if (!session?.isConfirmed) return undefined;
    if (session.previousToken) this.sessions.delete(session.previousToken);
    return session.customer;
  }

  isSignedIn(token: string): boolean {
    const session = this.sessions.get(token);
    return !!session?.isConfirmed && session.customer.status !== 'deleted';
  }

  /**
   * Signs a customer in. Returns undefined if there is no such account. If `isConfirmed` is false, the token can't be
   * used: the customer has to sign in again, with a one-time code.
   */
  signIn(request: LoginRequest, rules: { needsCode: boolean; needsPassword: boolean }) {
    const customer = this.find(textFromRequest(request.Username), request.CountryCode);
    if (!customer) return undefined;
    const { needsPassword } = rules;
    const needsCode = rules.needsCode && (customer.needsNoCodeUntil ?? 0) < this.clock.now();
    if (needsPassword) this.checkPassword(customer, textFromRequest(request.Password));
    if (customer.status === 'inactive') throw new Refusal(notActiveText, [], { Status: ApiResultStatus.NotActive });
    if (needsCode && request.Otp) this.acceptCode(String(customer.id), OtpType.Login, request.Otp);
    const isConfirmed = !needsCode || !!request.Otp;
    customer.needsNoCodeUntil = undefined;
    return { customer, isConfirmed, token: this.openSession(customer, request.PushPlayerId, isConfirmed) };
  }

  openSession(customer: Customer, pushId?: string, isConfirmed = true): string {
    const token = randomUUID();
    this.sessions.set(token, { customer, pushId, isConfirmed, currency: customer.currency });
    return token;
  }

  currencyOfSession(token: string): number | undefined {
    return this.sessions.get(token)?.currency;
  }

  /**
   * Sets the currency for new logins and for the login with this token. Without a token, it changes all logins of the
   * customer.
   */
  setCurrency(customer: Customer, currency: number, token?: string): void {
    customer.currency = currency;
    for (const [sessionToken, session] of this.sessions) {
      if (session.customer.id === customer.id && (!token || sessionToken === token)) session.currency = currency;
    }
  }

  renewToken(token: string): string {
    const session = this.sessions.get(token)!;
    const newToken = randomUUID();
    this.sessions.set(newToken, { ...session, previousToken: token });
    return newToken;
  }

  endSession(token: string): void {
    this.sessions.delete(token);
  }

  /** Sets a new password and ends all logins of the customer, except the one with `exceptToken`. */
  changePassword(customer: Customer, password: string, exceptToken?: string): void {
    customer.password = hashPassword(password);
    for (const [token, session] of this.sessions) {
      if (session.customer.id === customer.id && token !== exceptToken) this.sessions.delete(token);
    }
  }

  checkPassword(customer: Customer, password: string): void {
    const isRight = () => matchesHash(password, customer.password);
    checkAttempt(this.passwordLimiter, customer.id, isRight, wrongPasswordText);
  }

  /**
   * Sends a one-time code. At registration, the code goes to the email address or phone number in the request. Later it
   * only goes to the email address or phone number of the account, so that nobody else can get it.
   */
  sendCode(request: OtpRequest, language: LanguageId): void {
    if (request.otpType === OtpType.Registration) {
      const receiver = request.email || request.phoneNumber || '';
      return this.sendCodeTo(`${request.email}|${request.phoneNumber}`, request.otpType, receiver, language);
    }
    const customer = this.find(textFromRequest(request.email), request.CountryCode);
    if (!customer) throw new Refusal(unknownAccountText);
    this.sendCodeTo(String(customer.id), request.otpType ?? OtpType.Login, customer.email || customer.phone, language);
  }

  /**
   * Sends a one-time code to an email address or phone number. It replaces the last code with the same purpose and
   * owner. The owner is the customer, registration or password recovery that needs the code.
   */
  sendCodeTo(
    owner: string,
    purpose: number,
    receiver: string,
    language: LanguageId,
    lifetimeMs = codeLifetimeMs,
  ): void {
    const value = String(randomInt(10_000)).padStart(4, '0');
    this.codes.set(`${owner}|${purpose}`, {
      value,
      expiresAt: this.clock.now() + lifetimeMs,
      receiver: receiver.trim().toLowerCase(),
    });
    this.outbox.send(receiver, translate(codeText, language, value), value);
  }

  /** Checks a one-time code. A wrong or expired code is refused, and a correct one can be used only once. */
  acceptCode(owner: string, purpose: number, typedCode: string): void {
    const key = `${owner}|${purpose}`;
    const code = this.codes.get(key);
    if (!code) throw new Refusal(wrongCodeText, [], { Status: ApiResultStatus.Fail });
    checkAttempt(
      this.codeLimiter,
      `${purpose}|${code.receiver}`,
      () => code.value === toLatinDigits(typedCode),
      wrongCodeText,
    );
    if (code.expiresAt <= this.clock.now()) throw new Refusal(expiredCodeText, [], { Status: ApiResultStatus.Fail });
    this.codes.delete(key);
  }
}

function checkAttempt(
  limiter: AttemptLimiter,
  customerIdOrReceiver: string | number,
  testAttempt: () => boolean,
  refusalText: Texts,
): void {
  const Status = ApiResultStatus.Fail;
  const minutes = limiter.minutesToWait(customerIdOrReceiver);
  if (minutes) throw new Refusal(tooManyTriesText, [minutes], { Status });
  const isRight = testAttempt();
  limiter.record(customerIdOrReceiver, isRight);
  if (!isRight) throw new Refusal(refusalText, [], { Status });
}
