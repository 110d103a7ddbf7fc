/*
 * Checks the rules of the add-money form and the record built from it. Three sample payments, in
 * cash, by transfer and by cheque, serve as valid starting points, and each case changes as little
 * as it needs. The first test runs `checkTopUp` in a real signal form and compares the messages.
 * The second calls `fillForm` directly with leftovers from several payment methods.
 */
import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { CalendarDay } from '../../../common/calendar-day.ts';
import type { AddEWalletMoneyModel } from '../../../records/wallet.ts';
import { checkTopUp, fillForm, emptyTopUp, type TopUp } from './top-up-rules.ts';

const cash: Partial<TopUp> = { addmoneyAmount: '120', addMoneyRemark: 'Weekend', paymethods: 'Payments.CashDeposit' };
/**
 * Builds on `cash` and replaces its payment method, so the amount and the note stay valid and only
 * the transfer's own fields matter.
 */
const transfer: Partial<TopUp> = {
  ...cash,
  paymethods: 'Payments.BankTransfer',
  bankId: '2',
  transactionId: 'T-1',
  transactionDate: '01/02/2024',
  proof: { PictureId: 7, filename: 'a.png' },
};
const cheque: Partial<TopUp> = {
  ...cash,
  paymethods: 'Payments.CheckMoneyOrder',
  bankName: 'Harbour',
  branchName: 'Quay 3',
  chequeNo: '1234567',
  chequeDate: new CalendarDay(2027, 2, 1),
};

// Each row holds a name, the typed values and a part of each expected message. The parts must be
// listed in the order of the form's fields.
it.each<[string, Partial<TopUp>, string[]]>([
  ['nothing', {}, ['amount.greaterthanzero', 'Remark.Required', 'paymoderequired']],
  ['too little', { ...cash, addmoneyAmount: '99.99' }, ['too little']],
  ['no amount', { ...cash, addmoneyAmount: '0' }, ['amount.greaterthanzero']],
  ['an amount that nobody can read', { ...cash, addmoneyAmount: '1e3' }, ['amount.unreadable']],
  ['blanks for a note', { ...cash, addMoneyRemark: '  ' }, ['Remark.Required']],
  ['cash', cash, []],
  ['a transfer', transfer, []],
  [
    'a transfer without a word',
    { ...cash, paymethods: 'Payments.BankTransfer' },
    ['tranfertobank.required', 'transactionid.required', 'transactiondate.required', 'reciept.required'],
  ],
  ['a cheque', cheque, []],
  ['a short number', { ...cheque, chequeNo: '123456' }, ['chequeLenghtErrorMessage']],
  ['letters in the number', { ...cheque, chequeNo: '12A4567' }, ['chequealphanumeric']],
  ['digits for a branch', { ...cheque, branchName: '12345' }, ['validation.alphanumeric']],
  ['no date', { ...cheque, chequeDate: null }, ['EnterValidChequeDate']],
])('a top-up with %s', (_case, typed, faults) => {
  // Fields that a row doesn't mention stay empty, as in a new form.
  const model = signal<TopUp>({ ...emptyTopUp, ...typed });
  // The minimum is 100, so 99.99 is refused while the 120 of the samples passes. The injector is
  // passed explicitly because a test body isn't an injection context.
  const check = form(
    model,
    (path) =>
      checkTopUp(
        path,
        () => 100,
        () => 'too little',
      ),
    { injector: TestBed.inject(Injector) },
  );
  // The fields hold different types of values. The cast gives them one type, which is enough
  // because only their errors are read.
  const fields = Object.values(check) as (typeof check.bankId)[];
  // Only the first message of each field counts. A field without errors adds nothing, since
  // `flatMap` drops the empty array.
  const shown = fields.flatMap((field) => field().errors()[0]?.message ?? []);
  expect(shown).toEqual(faults.map((fault) => expect.stringContaining(fault) as unknown));
});

it('a request names the source of its own way to pay, whatever was typed for another one', () => {
  const banks = [{ Id: 2, BankName: 'Artisans', BranchName: 'Station' }];
  const model = { OneTimeKey: 'k', BankName: '', ChequeDDNo: '', bankInfoList: banks } as AddEWalletMoneyModel;
  const source = (typed: Partial<TopUp>) => {
    // Later spreads win, so `transfer` sets the default payment method while the cheque's fields
    // remain filled in. This shows that leftovers don't reach the request.
    const filled = fillForm(model, { ...emptyTopUp, ...cheque, ...transfer, ...typed }, 41);
    return [filled.OneTimeKey, filled.BankName, filled.ChequeDDNo, filled.ChequeDDDate];
  };
  // The bank is found by its id, "2" against 2, and the slashes of the date become hyphens.
  expect(source({})).toEqual(['k', 'Artisans', 'T-1', '01-02-2024']);
  expect(source({ paymethods: 'Payments.CheckMoneyOrder' })).toEqual(['k', 'Harbour', '1234567', '01-02-2027']);
  // Cash adds no bank fields, so the model's own values come through, and the date that it lacks
  // stays undefined.
  expect(source(cash)).toEqual(['k', '', '', undefined]);
});
