/*
 * Takes a customer's top-up from the form to the wallet. `request` checks the form, stores a
 * pending top-up and schedules `decide`, which confirms or rejects it by its amount. Until then
 * the customer can cancel it, or the operator's methods can be called directly. A top-up leaves
 * "pending" only once, and money moves only in `confirm`. For a bank transfer, `addReceipt` has to
 * run first, because the form refers to the receipt by its id.
 */
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { parseAmount } from '../../../src/common/typed-numbers.ts';
import type { AddEWalletMoneyModel } from '../../../src/records/wallet.ts';
import { labelTexts } from '../../data/labels.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal, textFromRequest } from '../../refusal.ts';
import { escapeHtml, inEachLanguage, translate, sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { fromDollars, formatDollars, toDollars, formatAmount } from '../money.ts';
import { checkFile } from '../uploads.ts';
import { WalletRequests } from './requests.ts';

const { banks, topUpMinimum } = people.settings;
export { banks, topUpMinimum };

export interface TopUp {
  id: number;
  customerId: number;
  createdAt: number;
  /** In dollars. */
  amount: number;
  /** The payment method: a key of `payModes`. */
  mode: string;
  status: 'pending' | 'confirmed' | 'rejected';
  /** The customer's note, or the reason why the top-up was rejected. */
  remark: Texts;
  /** The path of the receipt, relative to the site's URL. */
  proof?: string;
  /** The details of a transfer or cheque. `bank` is the operator's bank for a transfer, the customer's for a cheque. */
  paymentDetails?: { bank: string; branch: string; number: string; day: string };
}

/**
 * Here `proof` is the name of a picture, which `demoReceiptPath` turns into a path.
 */
type DemoTopUp = Omit<TopUp, 'createdAt' | 'customerId' | 'remark'> & { at: string; remark?: string };

/**
 * These two modes have names because `request` demands payment details for both, and a receipt for
 * the transfer.
 */
const [transfer, cheque] = ['Payments.BankTransfer', 'Payments.CheckMoneyOrder'];
export const payModes: Record<string, Texts> = {
  [transfer]: ['Bank transfer', 'Transferencia bancaria', 'تحويل بنكي'],
  'Payments.CashOnDelivery': ['Cash at your door', 'Efectivo en tu puerta', 'نقدًا عند بابك'],
  'Payments.CashDeposit': ['Cash deposit', 'Depósito en efectivo', 'إيداع نقدي'],
  [cheque]: ['Cheque', 'Cheque', 'شيك'],
};

/**
 * 4.5 MiB, which is 4,718,592 bytes.
 */
const maxReceiptBytes = 4.5 * 1024 * 1024;
const minChequeDigits = 7;
const maxRemarkLength = 100;
const minutesUntilDecision = 3;
/** The operator rejects larger top-ups. */
const maxDollars = 10_000;

/**
 * Only creates the refusal. The callers throw it themselves, so that TypeScript can narrow the
 * checked values after that line.
 */
const labelRefusal = (key: string, ...values: string[]) => new Refusal(labelTexts(key), values);
const belowMinimumText = [
  'The smallest top-up is {0}.',
  'La recarga mínima es de {0}.',
  'أقل مبلغ للشحن هو {0}.',
] as const;
const notCancellableText = [
  'This top-up can’t be cancelled any more.',
  'Esta recarga ya no se puede cancelar.',
  'لم يعد من الممكن إلغاء هذا الشحن.',
] as const;
/**
 * `cancel` compares a top-up's remark with this very array, so it has to be stored as it is, not
 * as a copy with the same texts.
 */
const cancelledRemark = ['Cancelled by you', 'Cancelada por ti', 'ألغيته بنفسك'] as const;
const aboveLimitText = [
  'More than we can take at once',
  'Más de lo que podemos aceptar de una vez',
  'أكثر مما يمكننا قبوله دفعة واحدة',
] as const;
const topUpArrivedText = [
  'Your top-up has arrived: {0} are in your wallet.',
  'Tu recarga ha llegado: tienes {0} en tu monedero.',
  'وصل الشحن: أضيف مبلغ {0} إلى محفظتك.',
] as const;
const topUpRefusedText = [
  'We couldn’t take your top-up of {0}. {1}',
  'No pudimos aceptar tu recarga de {0}. {1}',
  'تعذر قبول شحن بمبلغ {0}. {1}',
] as const;
const topUpRemark = ['Top-up: {0}', 'Recarga: {0}', 'شحن الرصيد: {0}'] as const;

const demoReceiptPath = (picture: string | undefined) => picture && `pictures/thing/${picture}.webp`;

/** The customers' requests to add money to their wallets. The money is added when the operator confirms the payment. */
export class TopUps extends WalletRequests<TopUp> {
  private readonly market: Market;
  /**
   * The uploaded receipts by id, with their senders, so that a customer can't use the receipt of
   * another one.
   */
  private readonly receipts = new Map<number, { path: string; senderId: number }>();

  constructor(market: Market) {
    // `this` can't be used before `super` returns, so the demo data is read with the `market`
    // parameter.
    super(
      people.people.flatMap((person) => {
        const { topUps = [] } = (person as { wallet?: { topUps?: DemoTopUp[] } }).wallet ?? {};
        return topUps.map(({ at, proof, remark = '', ...rest }) => {
          return {
            ...rest,
            customerId: person.id,
            createdAt: market.clock.parseMoment(at),
            remark: sameInAllLanguages(remark),
            proof: demoReceiptPath(proof),
          };
        });
      }),
    );
    this.market = market;
  }

  addReceipt(senderId: number, content: Buffer): number {
    const { kind, type } = checkFile(content, ['jpg', 'png', 'pdf', 'docx'], maxReceiptBytes);
    const path = this.market.files.store({ name: `receipt.${kind}`, type, content: () => content, senderId });
    // Receipts are never removed from the map, so its size plus one is always a new id: 1, 2, 3
    // and so on.
    const id = this.receipts.size + 1;
    this.receipts.set(id, { path, senderId });
    return id;
  }

  request(customer: Customer, form: Partial<AddEWalletMoneyModel>): void {
    const { currency, id: customerId } = customer;
    const amount = parseAmount(textFromRequest(form.Amount));
    if (!amount) throw labelRefusal('admin.traderewallet.fields.amount.greaterthanzero');
    // The typed amount is in the customer's currency, so the minimum is converted for the
    // comparison. The amount itself becomes dollars only when it is stored.
    const minimum = fromDollars(topUpMinimum, currency);
    if (amount < minimum) throw new Refusal(belowMinimumText, [formatAmount(minimum, currency)]);
    // Trimmed before it is cut, so that spaces at the start don't use up the 100 characters. A
    // longer note is shortened, not refused.
    const remark = textFromRequest(form.Remark).trim().slice(0, maxRemarkLength);
    if (!remark) throw labelRefusal('Admin.TraderEwallet.Fields.Remark.Required');
    const mode = textFromRequest(form.Paymode);
    if (!(mode in payModes)) throw labelRefusal('Member.AddMoney.paymoderequired');
    // The details and the receipt are checked while the argument for `add` is built, so a refusal
    // there leaves no top-up behind.
    const topUp = this.add({
      customerId,
      createdAt: this.market.clock.now(),
      amount: toDollars(amount, currency),
      mode,
      status: 'pending',
      remark: sameInAllLanguages(remark),
      paymentDetails:
        mode === transfer || mode === cheque ? readPaymentDetails(mode, form, this.market.clock.now()) : undefined,
      proof: mode === transfer ? this.findReceiptPath(customerId, form.pictureId) : undefined,
    });
    // The callback gets the stored object, so it sees whether the top-up has been cancelled or
    // decided in the meantime.
    this.market.clock.schedule(minutesUntilDecision, () => this.decide(topUp));
  }

  private findReceiptPath(customerId: number, id: number | undefined): string {
    // A missing id becomes NaN, which finds no receipt and is refused like the id of another
    // customer's receipt.
    const receipt = this.receipts.get(Number(id));
    if (receipt?.senderId !== customerId) throw labelRefusal('admin.error.reciept.required');
    return receipt.path;
  }

  cancel(customer: Customer, id: unknown): void {
    const topUp = this.find(customer, id);
    if (topUp.remark === cancelledRemark) return; // the customer tries again if the first reply got lost
    // A top-up that the operator rejected also ends here, because its remark is the operator's
    // reason.
    if (topUp.status !== 'pending') throw new Refusal(notCancellableText);
    // Skips `reject`, so customers get no notification about their own cancellation.
    this.setRejected(topUp, cancelledRemark);
  }

  // ---- the operator's decisions

  private decide(topUp: TopUp): void {
    // Exactly 10,000 dollars is still confirmed; 10,000.01 is rejected.
    if (topUp.amount > maxDollars) this.reject(topUp, aboveLimitText);
    else this.confirm(topUp);
  }

  confirm(topUp: TopUp): void {
    // Without this check, the scheduled decision would deposit the money again after the
    // operator's confirmation, or deposit it for a cancelled top-up.
    if (topUp.status !== 'pending') return;
    topUp.status = 'confirmed';
    // The wallet shows the payment method, such as "Top-up: Cash deposit", while the customer's
    // note stays on the top-up.
    const remark = inEachLanguage((language) =>
      translate(topUpRemark, language, translate(payModes[topUp.mode], language)),
    );
    this.market.wallets.deposit(topUp.customerId, topUp.amount, remark);
    this.notify(topUp, topUpArrivedText);
  }

  reject(topUp: TopUp, reason: Texts): void {
    if (topUp.status !== 'pending') return;
    // Has to come before `notify`, which reads the reason from the top-up's remark.
    this.setRejected(topUp, reason);
    this.notify(topUp, topUpRefusedText);
  }

  private setRejected(topUp: TopUp, remark: Texts): void {
    Object.assign(topUp, { status: 'rejected', remark });
  }

  /**
   * Both texts get the amount as {0}. Only the refusal has a {1} for the remark, so the customer's
   * own note isn't repeated when a top-up arrives.
   */
  private notify({ amount, customerId, remark }: TopUp, texts: Texts): void {
    const { currency } = this.market.customers.byId(customerId)!;
    const message = inEachLanguage((language) =>
      translate(texts, language, formatDollars(amount, currency), escapeHtml(translate(remark, language))),
    );
    this.market.notifications.notify(customerId, message);
  }
}

/**
 * Returns the trimmed details, or throws the refusal for the first field that fails.
 */
function readPaymentDetails(mode: string, form: Partial<AddEWalletMoneyModel>, now: number): TopUp['paymentDetails'] {
  const [bank, branch, number] = [form.BankName, form.BranchName, form.ChequeDDNo].map((text) =>
    textFromRequest(text).trim(),
  );
  const day = CalendarDay.parseDayFirst(textFromRequest(form.ChequeDDDate));
  if (mode === transfer) {
    // Bank and branch have to match in the same entry: a known bank with the branch of another one
    // is refused.
    const isKnown = banks.some((one) => one.bank === bank && one.branch === branch);
    if (!isKnown) throw labelRefusal('Admin.TraderEwallet.Fields.tranfertobank.required');
    if (!number) throw labelRefusal('Admin.TraderEwallet.Fields.transactionid.required');
    // A transfer can be dated today at the latest. A cheque, checked below, can also carry a later
    // day.
    if (!day || day > CalendarDay.fromDate(new Date(now)))
      throw labelRefusal('Admin.TraderEwallet.Fields.transactiondate.required');
  } else {
    if (!bank) throw labelRefusal('app.register.validation.bankname.required');
    // A branch of digits only, such as "12", is refused, but "12 North" passes.
    if (!branch || /^\d+$/.test(branch)) throw labelRefusal('app.register.validation.branchname.required');
    if (!/^\d+$/.test(number)) throw labelRefusal('app.register.validation.chequealphanumeric');
    // The number is still text, so zeros at the start count: "0012345" has the seven digits
    // needed.
    if (number.length < minChequeDigits) throw labelRefusal('app.register.chequeLenghtErrorMessage');
    if (!day) throw labelRefusal('Admin.Validation.EnterValidChequeDate');
  }
  return { bank, branch, number, day: `${day}` };
}
