/*
 * Decides which details a payment method needs, and builds the form that collects them.
 * `requiredDetailsOf` reduces the method and the wallet's password setting to one of four cases.
 * The form's rules compare themselves with the current case, so a new choice changes what is
 * required without building a new form. For cheques, `chequeEntries` cuts the entries out of the
 * form's value, and `toChequeDetails` renames them to the fields of the order.
 */
import { signal } from '@angular/core';
import { form, required, validate, type SchemaPath } from '@angular/forms/signals';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import type { ChequeDetails } from '../../../records/food-order.ts';

const { CashDeposit, COD, ChequeOrder, CreditEWallet, EPin, EWallet } = PaymentMethods;

export type RequiredDetails = 'password' | 'code' | 'cheque' | 'nothing';

export const isPaidFromWallet = (method: string) => method === EWallet || method === CreditEWallet;
export const isPaidInCash = (method: string) => method === COD || method === CashDeposit;

/**
 * A wallet needs its password only if it has one: `EWallet` gives 'password' with
 * `hasWalletPassword` true and 'nothing' with false. Cash methods and unknown names end at
 * 'nothing' too.
 */
export function requiredDetailsOf(method: string, hasWalletPassword: boolean): RequiredDetails {
  if (isPaidFromWallet(method)) return hasWalletPassword ? 'password' : 'nothing';
  return method === EPin ? 'code' : method === ChequeOrder ? 'cheque' : 'nothing';
}

/** The key of the label about paying in cash. The key is the English text itself. */
export const cashNoteLabel =
  'In cases where an order is placed, an authorized representative will contact you, personally or over telephone, ' +
  'to confirm the order. After the order is confirmed, it will be processed. Orders once confirmed, cannot be ' +
  'cancelled. P.S. You can edit this text from admin panel.';

/**
 * The form's start values, from which `PaymentDetails` is derived. Without the cast, the type of
 * `chequeDay` would be just null and no day could be assigned to it.
 */
const emptyDetails = {
  password: '',
  ePinCode: '',
  bankName: '',
  branchName: '',
  chequeNumber: '',
  chequeDay: null as CalendarDay | null,
  hasAcceptedTerms: false,
};

type PaymentDetails = typeof emptyDetails;
export type ChequeEntries = Pick<PaymentDetails, 'bankName' | 'branchName' | 'chequeDay' | 'chequeNumber'>;

export const chequeEntries = ({ bankName, branchName, chequeDay, chequeNumber }: PaymentDetails): ChequeEntries => ({
  bankName,
  branchName,
  chequeDay,
  chequeNumber,
});

/**
 * The form for the details of the payment. Which details are required depends on the payment method. The customer
 * always has to accept the terms.
 */
export function paymentForm(
  requiredDetails: () => RequiredDetails,
  submit: () => Promise<void>,
  cheque?: ChequeEntries,
) {
  // Earlier cheque entries are spread last, so they replace the blank ones. If `cheque` is
  // undefined, the spread adds nothing.
  return form(
    signal({ ...emptyDetails, ...cheque }),
    (details) => {
      // `requiredDetails` is called inside `when`, not once in advance, so that each rule follows
      // the customer's current choice. The cast lets one helper serve both the text fields and the
      // day.
      const requireFor = (
        path: SchemaPath<string> | SchemaPath<CalendarDay | null>,
        neededFor: RequiredDetails,
        message: string,
      ) => required(path as SchemaPath<unknown>, { message, when: () => requiredDetails() === neededFor });
      requireFor(details.password, 'password', 'Admin.Customers.Customers.List.EnterPassword');
      requireFor(details.ePinCode, 'code', 'Admin.Epin.EpinInvalid');
      requireFor(details.bankName, 'cheque', 'account.fields.bankname.required');
      requireFor(details.branchName, 'cheque', 'Account.Fields.BranchName.Required');
      requireFor(details.chequeNumber, 'cheque', 'app.register.validation.chequenumber.required');
      requireFor(details.chequeDay, 'cheque', 'Admin.Validation.EnterValidChequeDate');
      validate(details.hasAcceptedTerms, ({ value }) =>
        value() ? undefined : { kind: 'terms', message: 'Account.Fields.AcceptPrivacyPolicy.Required' },
      );
    },
    { submission: { action: submit } },
  );
}

/**
 * The entries must be complete by now: the template string would turn a null day into the text
 * 'null'.
 */
export const toChequeDetails = (entries: ChequeEntries): ChequeDetails => ({
  BankName: entries.bankName,
  BranchName: entries.branchName,
  ChequeDDNo: entries.chequeNumber,
  HChequeDDDate: `${entries.chequeDay}`,
});
