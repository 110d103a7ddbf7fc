import { signal } from '@angular/core';
import { form, required, validate, type SchemaPath } from '@angular/forms/signals';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import type { ChequeDetails } from '../../../records/food-order.ts';

const { CashDeposit, COD, ChequeOrder, CreditEWallet, EPin, EWallet } = PaymentMethods;

/** What a way to pay wants to know. */
export type Asked = 'password' | 'code' | 'cheque' | 'nothing';

export const isFromWallet = (method: string) => method === EWallet || method === CreditEWallet;
export const isInCash = (method: string) => method === COD || method === CashDeposit;

export function askedFor(method: string, hasWalletPassword: boolean): Asked {
  if (isFromWallet(method)) return hasWalletPassword ? 'password' : 'nothing';
  return method === EPin ? 'code' : method === ChequeOrder ? 'cheque' : 'nothing';
}

/** A label's key, which is its English text. */
export const cashNote =
  'In cases where an order is placed, an authorized representative will contact you, personally or over telephone, ' +
  'to confirm the order. After the order is confirmed, it will be processed. Orders once confirmed, cannot be ' +
  'cancelled. P.S. You can edit this text from admin panel.';

const nothing = {
  password: '',
  code: '',
  bank: '',
  branch: '',
  number: '',
  day: null as CalendarDay | null,
  hasAgreed: false,
};

/** The details of the chosen way to pay, of which only what it asks for can be missing, and the customer's word. */
export function paymentForm(asked: () => Asked, submit: () => Promise<void>) {
  return form(
    signal(nothing),
    (details) => {
      const needs = (path: SchemaPath<string> | SchemaPath<CalendarDay | null>, what: Asked, message: string) =>
        required(path as SchemaPath<unknown>, { message, when: () => asked() === what });
      needs(details.password, 'password', 'Admin.Customers.Customers.List.EnterPassword');
      needs(details.code, 'code', 'Admin.Epin.EpinInvalid');
      needs(details.bank, 'cheque', 'account.fields.bankname.required');
      needs(details.branch, 'cheque', 'Account.Fields.BranchName.Required');
      needs(details.number, 'cheque', 'app.register.validation.chequenumber.required');
      needs(details.day, 'cheque', 'Admin.Validation.EnterValidChequeDate');
      validate(details.hasAgreed, ({ value }) =>
        value() ? undefined : { kind: 'terms', message: 'Account.Fields.AcceptPrivacyPolicy.Required' },
      );
    },
    { submission: { action: submit } },
  );
}

export const chequeOf = ({ bank, branch, day, number }: typeof nothing): ChequeDetails => ({
  BankName: bank,
  BranchName: branch,
  ChequeDDNo: number,
  HChequeDDDate: `${day}`,
});
