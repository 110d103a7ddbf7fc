import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { typedAmount } from '../../../src/common/typed-numbers.ts';
import type { AddEWalletMoneyModel } from '../../../src/records/wallet.ts';
import { labelTexts } from '../../data/labels.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal, requestText } from '../../refusal.ts';
import { escapeHtml, inEachLanguage, translate, sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { fromDollars, formatDollars, toDollars, formatAmount } from '../money.ts';
import { checkFile } from '../uploads.ts';
import { Requests } from './requests.ts';

const { banks, topUpMinimum } = people.settings;
export { banks, topUpMinimum };

export interface TopUp {
  id: number;
  customerId: number;
  at: number;
  /** In dollars. */
  amount: number;
  /** System name of a way to pay. */
  mode: string;
  status: 'pending' | 'confirmed' | 'rejected';
  /** What the customer has noted, or why it was refused. */
  remark: Texts;
  /** Path of the receipt below the site address. */
  proof?: string;
  /** Where the money comes from: the bank, and the number and the day of the transfer or the cheque. */
  source?: { bank: string; branch: string; number: string; day: string };
}

type Start = Omit<TopUp, 'at' | 'customerId' | 'remark'> & { at: string; remark?: string };

const [transfer, cheque] = ['Payments.BankTransfer', 'Payments.CheckMoneyOrder'];
/** The ways to pay in, by their system names. */
export const payModes: Record<string, Texts> = {
  [transfer]: ['Bank transfer', 'Transferencia bancaria', 'تحويل بنكي'],
  'Payments.CashOnDelivery': ['Cash at your door', 'Efectivo en tu puerta', 'نقدًا عند بابك'],
  'Payments.CashDeposit': ['Cash deposit', 'Depósito en efectivo', 'إيداع نقدي'],
  [cheque]: ['Cheque', 'Cheque', 'شيك'],
};

const mostProofBytes = 4.5 * 1024 * 1024;
const digitsOfCheque = 7;
const mostLetters = 100;
/** The operator decides after so many minutes, and takes only so many dollars at a time. */
const minutesToDecide = 3;
const mostAmount = 10_000;

const label = (key: string, ...values: string[]) => new Refusal(labelTexts(key), values);
const tooSmall = ['The smallest top-up is {0}.', 'La recarga mínima es de {0}.', 'أقل مبلغ للشحن هو {0}.'] as const;
const tooLate = [
  'This top-up can’t be cancelled any more.',
  'Esta recarga ya no se puede cancelar.',
  'لم يعد من الممكن إلغاء هذا الشحن.',
] as const;
const cancelled = ['Cancelled by you', 'Cancelada por ti', 'ألغيته بنفسك'] as const;
const tooMuch = [
  'More than we can take at once',
  'Más de lo que podemos aceptar de una vez',
  'أكثر مما يمكننا قبوله دفعة واحدة',
] as const;
const topUpArrived = [
  'Your top-up has arrived: {0} are in your wallet.',
  'Tu recarga ha llegado: tienes {0} en tu monedero.',
  'وصل الشحن: أضيف مبلغ {0} إلى محفظتك.',
] as const;
const topUpRefused = [
  'We couldn’t take your top-up of {0}. {1}',
  'No pudimos aceptar tu recarga de {0}. {1}',
  'تعذر قبول شحن بمبلغ {0}. {1}',
] as const;
const paidIn = ['Top-up: {0}', 'Recarga: {0}', 'شحن الرصيد: {0}'] as const;

const proofOf = (thing: string | undefined) => thing && `pictures/thing/${thing}.webp`;

/** Money that customers have paid in elsewhere. It enters the wallet when the operator confirms it. */
export class TopUps extends Requests<TopUp> {
  private readonly market: Market;
  private readonly proofs = new Map<number, { path: string; senderId: number }>();

  constructor(market: Market) {
    super(
      people.people.flatMap((person) => {
        const { topUps = [] } = (person as { wallet?: { topUps?: Start[] } }).wallet ?? {};
        return topUps.map(({ at, proof, remark = '', ...rest }) => {
          return {
            ...rest,
            customerId: person.id,
            at: market.clock.parseMoment(at),
            remark: sameInAllLanguages(remark),
            proof: proofOf(proof),
          };
        });
      }),
    );
    this.market = market;
  }

  /** Takes a receipt, and gives the number under which a request names it. */
  keepProof(senderId: number, content: Buffer): number {
    const { kind, type } = checkFile(content, ['jpg', 'png', 'pdf', 'docx'], mostProofBytes);
    const path = this.market.files.store({ name: `receipt.${kind}`, type, content: () => content, senderId });
    const id = this.proofs.size + 1;
    this.proofs.set(id, { path, senderId });
    return id;
  }

  ask(customer: Customer, form: Partial<AddEWalletMoneyModel>): void {
    const { currency, id: customerId } = customer;
    const amount = typedAmount(requestText(form.Amount));
    if (!amount) throw label('admin.traderewallet.fields.amount.greaterthanzero');
    const least = fromDollars(topUpMinimum, currency);
    if (amount < least) throw new Refusal(tooSmall, [formatAmount(least, currency)]);
    const remark = requestText(form.Remark).trim().slice(0, mostLetters);
    if (!remark) throw label('Admin.TraderEwallet.Fields.Remark.Required');
    const mode = requestText(form.Paymode);
    if (!(mode in payModes)) throw label('Member.AddMoney.paymoderequired');
    const topUp = this.add({
      customerId,
      at: this.market.clock.now(),
      amount: toDollars(amount, currency),
      mode,
      status: 'pending',
      remark: sameInAllLanguages(remark),
      source: mode === transfer || mode === cheque ? source(mode, form, this.market.clock.now()) : undefined,
      proof: mode === transfer ? this.proof(customerId, form.pictureId) : undefined,
    });
    this.market.clock.schedule(minutesToDecide, () => this.decide(topUp));
  }

  private proof(customerId: number, id: number | undefined): string {
    const proof = this.proofs.get(Number(id));
    if (proof?.senderId !== customerId) throw label('admin.error.reciept.required');
    return proof.path;
  }

  cancel(customer: Customer, id: unknown): void {
    const topUp = this.find(customer, id);
    if (topUp.remark === cancelled) return; // the answer may have got lost
    if (topUp.status !== 'pending') throw new Refusal(tooLate);
    this.end(topUp, cancelled);
  }

  // ---- what the operator does

  private decide(topUp: TopUp): void {
    if (topUp.amount > mostAmount) this.reject(topUp, tooMuch);
    else this.confirm(topUp);
  }

  confirm(topUp: TopUp): void {
    if (topUp.status !== 'pending') return;
    topUp.status = 'confirmed';
    const remark = inEachLanguage((language) => translate(paidIn, language, translate(payModes[topUp.mode], language)));
    this.market.wallets.deposit(topUp.customerId, topUp.amount, remark);
    this.tell(topUp, topUpArrived);
  }

  reject(topUp: TopUp, reason: Texts): void {
    if (topUp.status !== 'pending') return;
    this.end(topUp, reason);
    this.tell(topUp, topUpRefused);
  }

  private end(topUp: TopUp, remark: Texts): void {
    Object.assign(topUp, { status: 'rejected', remark });
  }

  private tell({ amount, customerId, remark }: TopUp, texts: Texts): void {
    const { currency } = this.market.customers.byId(customerId)!;
    const message = inEachLanguage((language) =>
      translate(texts, language, formatDollars(amount, currency), escapeHtml(translate(remark, language))),
    );
    this.market.notifications.notify(customerId, message);
  }
}

function source(mode: string, form: Partial<AddEWalletMoneyModel>, now: number): TopUp['source'] {
  const [bank, branch, number] = [form.BankName, form.BranchName, form.ChequeDDNo].map((text) =>
    requestText(text).trim(),
  );
  const day = CalendarDay.parseDayFirst(requestText(form.ChequeDDDate));
  if (mode === transfer) {
    const isKnown = banks.some((one) => one.bank === bank && one.branch === branch);
    if (!isKnown) throw label('Admin.TraderEwallet.Fields.tranfertobank.required');
    if (!number) throw label('Admin.TraderEwallet.Fields.transactionid.required');
    if (!day || day > CalendarDay.of(new Date(now))) throw label('Admin.TraderEwallet.Fields.transactiondate.required');
  } else {
    if (!bank) throw label('app.register.validation.bankname.required');
    if (!branch || /^\d+$/.test(branch)) throw label('app.register.validation.branchname.required');
    if (!/^\d+$/.test(number)) throw label('app.register.validation.chequealphanumeric');
    if (number.length < digitsOfCheque) throw label('app.register.chequeLenghtErrorMessage');
    if (!day) throw label('Admin.Validation.EnterValidChequeDate');
  }
  return { bank, branch, number, day: `${day}` };
}
