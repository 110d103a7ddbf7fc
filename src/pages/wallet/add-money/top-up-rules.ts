/*
 * Defines the values of the add-money form, the rules that they must meet and their translation
 * into the server's record. `checkTopUp` applies the common rules and then those for transfers and
 * cheques, which take effect only while that payment method is chosen. Fields of another method
 * may therefore keep old values without making the form invalid under these rules. `fillForm`
 * follows the same distinction and copies only the bank details that belong to the chosen method.
 */
import {
  maxLength,
  required,
  validate,
  type PathKind,
  type SchemaPath,
  type SchemaPathRules,
  type SchemaPathTree,
} from '@angular/forms/signals';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { normalizeAmount, parseAmount } from '../../../common/typed-numbers.ts';
import type { AddEWalletMoneyModel } from '../../../records/wallet.ts';
import { checkAmount } from '../check-amount.ts';

export interface UploadedProof {
  PictureId: number;
  filename: string;
}

/** The values of the form to add money to the wallet. */
export interface TopUp {
  addmoneyAmount: string;
  addMoneyRemark: string;
  /** The chosen payment method: a value of `PaymentMethods`, or empty if none is chosen. */
  paymethods: string;
  // only for a bank transfer
  bankId: string;
  transactionId: string;
  /** A day as "31/01/2027". */
  transactionDate: string;
  proof: UploadedProof | null;
  // only for a cheque
  bankName: string;
  branchName: string;
  chequeNo: string;
  chequeDate: CalendarDay | null;
}

/**
 * `AddMoneyPage` uses this same object as the first value of its form and again after sending, so
 * it must not be changed in place.
 */
export const emptyTopUp: TopUp = {
  addmoneyAmount: '',
  addMoneyRemark: '',
  paymethods: '',
  bankId: '',
  transactionId: '',
  transactionDate: '',
  proof: null,
  bankName: '',
  branchName: '',
  chequeNo: '',
  chequeDate: null,
};

const { BankTransfer, ChequeOrder } = PaymentMethods;
const maxRemarkLength = 100;
const minChequeDigits = 7;
/**
 * Accepts digits only and needs at least one, so an empty text isn't numeric. Signs, spaces and
 * separators fail.
 */
const isNumeric = (text: string) => /^\d+$/.test(text);

/** Validates the form to add money. Some fields are required only for one payment method. */
export function checkTopUp(
  path: SchemaPathTree<TopUp>,
  minimumAmount: () => number,
  tooLittleMessage: () => string,
): void {
  required(path.addmoneyAmount, { message: 'admin.traderewallet.fields.amount.greaterthanzero' });
  checkAmount(path.addmoneyAmount, 'admin.traderewallet.fields.amount.greaterthanzero');
  // An amount that parses to a falsy value is left to the rules above, so that it isn't also
  // reported as too little. With a minimum of 100, 99.99 fails and 100 passes. The minimum is read
  // on each check and may therefore arrive after the form is created.
  validate(path.addmoneyAmount, ({ value }) => {
    const amount = parseAmount(value());
    return amount && amount < minimumAmount() ? { kind: 'least', message: tooLittleMessage() } : undefined;
  });
  required(path.addMoneyRemark, { message: 'Admin.TraderEwallet.Fields.Remark.Required' });
  // `required` accepts a text made of spaces, so this rule trims it first. For an empty note both
  // rules report the same message.
  validate(path.addMoneyRemark, ({ value }) =>
    value().trim() ? undefined : { kind: 'blank', message: 'Admin.TraderEwallet.Fields.Remark.Required' },
  );
  maxLength(path.addMoneyRemark, maxRemarkLength);
  required(path.paymethods, { message: 'Member.AddMoney.paymoderequired' });
  checkBankTransfer(path);
  checkCheque(path);
}

function checkBankTransfer(path: SchemaPathTree<TopUp>): void {
  // `valueOf` reads the payment method reactively, so the four fields become required or optional
  // as soon as the customer switches the method.
  const requireForTransfer = <Value>(
    field: SchemaPath<Value, SchemaPathRules.Supported, PathKind.Child>,
    message: string,
  ) => required(field, { message, when: ({ valueOf }) => valueOf(path.paymethods) === BankTransfer });
  requireForTransfer(path.bankId, 'Admin.TraderEwallet.Fields.tranfertobank.required');
  requireForTransfer(path.transactionId, 'Admin.TraderEwallet.Fields.transactionid.required');
  requireForTransfer(path.transactionDate, 'Admin.TraderEwallet.Fields.transactiondate.required');
  requireForTransfer(path.proof, 'admin.error.reciept.required');
}

function checkCheque(path: SchemaPathTree<TopUp>): void {
  // The condition is kept in an object so that it can be spread into the options of `required` and
  // also called directly in the `validate` rules, which have no `when` option here.
  const onlyForCheque = {
    when: ({ valueOf }: { valueOf: (field: typeof path.paymethods) => string }) =>
      valueOf(path.paymethods) === ChequeOrder,
  };
  required(path.bankName, { message: 'app.register.validation.bankname.required', ...onlyForCheque });
  required(path.branchName, { message: 'app.register.validation.branchname.required', ...onlyForCheque });
  // Refuses a branch name made only of digits: "12345" fails, while "Quay 3" passes.
  validate(path.branchName, (field) =>
    onlyForCheque.when(field) && isNumeric(field.value())
      ? { kind: 'numeric', message: 'app.register.validation.alphanumeric' }
      : undefined,
  );
  required(path.chequeNo, { message: 'app.register.validation.chequenumber.required', ...onlyForCheque });
  validate(path.chequeNo, (field) => {
    const chequeNumber = field.value();
    // An empty number is left to `required`, so the customer sees one message for it.
    if (!onlyForCheque.when(field) || !chequeNumber) return undefined;
    if (!isNumeric(chequeNumber)) return { kind: 'letters', message: 'app.register.validation.chequealphanumeric' };
    // Only digits get this far, so the length is the count of digits: "123456" has 6 and is too
    // short, "1234567" has 7 and passes. "12A4567" has already been refused for its letter.
    return chequeNumber.length < minChequeDigits
      ? { kind: 'short', message: 'app.register.chequeLenghtErrorMessage' }
      : undefined;
  });
  required(path.chequeDate, { message: 'Admin.Validation.EnterValidChequeDate', ...onlyForCheque });
}

/**
 * Returns the form that the server has sent, filled in with the customer's values. The fields about the bank are filled
 * in only for a bank transfer or a cheque.
 */
export function fillForm(model: AddEWalletMoneyModel, topUp: TopUp, cid: number): AddEWalletMoneyModel {
  // The order of the spreads below matters: the server's model comes first, so fields that the
  // form doesn't cover survive, and the customer's values replace the rest. Without an uploaded
  // proof, the model keeps its own picture id.
  const { addmoneyAmount, addMoneyRemark: Remark, paymethods: Paymode } = topUp;
  return {
    ...model,
    ...bankFields(model, topUp),
    pictureId: topUp.proof?.PictureId ?? model.pictureId,
    Amount: normalizeAmount(addmoneyAmount),
    Remark,
    Paymode,
    cid,
  };
}

function bankFields({ bankInfoList }: AddEWalletMoneyModel, topUp: TopUp): Partial<AddEWalletMoneyModel> {
  if (topUp.paymethods === BankTransfer) {
    // The form holds the id as text, so the bank's id is converted before comparing. If no bank
    // matches, both names are undefined and still replace those of the model.
    const bank = bankInfoList.find(({ Id }) => String(Id) === topUp.bankId);
    return {
      BankName: bank?.BankName,
      BranchName: bank?.BranchName,
      ChequeDDNo: topUp.transactionId,
      ChequeDDDate: topUp.transactionDate.replaceAll('/', '-'),
    };
  }
  // Any other method, such as cash, adds nothing, so the bank fields of the server's model stay as
  // they are.
  if (topUp.paymethods !== ChequeOrder) return {};
  // The typed bank, branch and number are used directly. The date is written with hyphens as for a
  // transfer: 1 February 2027 becomes "01-02-2027".
  return {
    BankName: topUp.bankName,
    BranchName: topUp.branchName,
    ChequeDDNo: topUp.chequeNo,
    ChequeDDDate: topUp.chequeDate?.toDayFirstText('-'),
  };
}
