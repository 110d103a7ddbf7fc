import { signal } from '@angular/core';
import { form, required, validate, type SchemaPath } from '@angular/forms/signals';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import type { ChequeDetails } from '../../../records/food-order.ts';

const { CashDeposit, COD, ChequeOrder, CreditEWallet, EPin, EWallet } = PaymentMethods;

export type RequiredDetails = 'password' | 'code' | 'cheque' | 'nothing';

export const isFromWallet = (method: string) => method === EWallet || method === CreditEWallet;
export const isInCash = (method: string) => method === COD || method === CashDeposit;

export function requiredDetailsOf(method: string, hasWalletPassword: boolean): RequiredDetails {
  if (isFromWallet(method)) return hasWalletPassword ? 'password' : 'nothing';
  return method === EPin ? 'code' : method === ChequeOrder ? 'cheque' : 'nothing';
}

/** The key of the label about paying in cash. The key is the English text itself. */
export const cashNoteLabel =
  'In cases where an order is placed, an authorized representative will contact you, personally or over telephone, ' +
  'to confirm the order. After the order is confirmed, it will be processed. Orders once confirmed, cannot be ' +
  'cancelled. P.S. You can edit this text from admin panel.';

const emptyDetails = {
  password: '',
  code: '',
  bank: '',
  branch: '',
  number: '',
  day: null as CalendarDay | null,
  hasAgreed: false,
};

/**
 * The form with the details of the payment, and the consent to the terms. Only the fields of the chosen payment method
 * are required.
 */
export function paymentForm(requiredDetails: () => RequiredDetails, submit: () => Promise<void>) {
  return form(
    signal(emptyDetails),
    (details) => {
      const requireFor = (
        path: SchemaPath<string> | SchemaPath<CalendarDay | null>,
        what: RequiredDetails,
        message: string,
      ) => required(path as SchemaPath<unknown>, { message, when: () => requiredDetails() === what });
      requireFor(details.password, 'password', 'Admin.Customers.Customers.List.EnterPassword');
      requireFor(details.code, 'code', 'Admin.Epin.EpinInvalid');
      requireFor(details.bank, 'cheque', 'account.fields.bankname.required');
      requireFor(details.branch, 'cheque', 'Account.Fields.BranchName.Required');
      requireFor(details.number, 'cheque', 'app.register.validation.chequenumber.required');
      requireFor(details.day, 'cheque', 'Admin.Validation.EnterValidChequeDate');
      validate(details.hasAgreed, ({ value }) =>
        value() ? undefined : { kind: 'terms', message: 'Account.Fields.AcceptPrivacyPolicy.Required' },
      );
    },
    { submission: { action: submit } },
  );
}

export const chequeOf = ({ bank, branch, day, number }: typeof emptyDetails): ChequeDetails => ({
  BankName: bank,
  BranchName: branch,
  ChequeDDNo: number,
  HChequeDDDate: `${day}`,
});
