/*
 * Checks the first message that `checkPayout` gives for a balance and a typed amount. The balance
 * goes through `parseBalance`, and the minimum is 50 unless the row sets another. The remark is
 * filled in, so a message can come only from the amount field.
 */
import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { parseBalance, checkPayout } from './payout-rules.ts';

// The rows test the edges: 50 equals the minimum and passes, while 49.99 doesn't. "1500" has no
// space before its number, so it is read as NaN and blocks nothing. A zero is refused even if the
// minimum is 0.
it.each<[balance: string, encashAmt: string, message: string | undefined, minimumAmount?: number]>([
  ['$ 1500.00', '50', undefined],
  ['$ 1500.00', '49.99', 'at least'],
  ['$ 1500.00', '', 'Admin.Ewallet.EnterAmount'],
  ['$ 49.99', '60', 'Admin.Ewallet.insufficientbalance'],
  ['1500', '60', undefined],
  ['$ 1500.00', '0', 'Admin.Ewallet.EnterAmount', 0],
])('of %s, "%s" can be paid out unless something is said: %s', (balance, encashAmt, message, minimumAmount = 50) => {
  const limits = () => ({ balance: parseBalance(balance), minimumAmount });
  const check = form(signal({ encashAmt, remark: 'Rent' }), (path) => checkPayout(path, limits, () => 'at least'), {
    injector: TestBed.inject(Injector),
  });
  expect(check().errorSummary()[0]?.message).toBe(message);
});
