/*
 * Holds the values of the form that sends money to a member, and the checks for them. The balance
 * comes in as a function, so each check reads the current one, even if it was loaded after the
 * form was built.
 */
import { maxLength, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { parseAmount } from '../../../common/typed-numbers.ts';
import { checkAmount } from '../check-amount.ts';

export interface Transfer {
  MemName: string;
  /** Empty if no member is chosen. */
  selectedMemberId: string;
  transferAmt: string;
  remark: string;
}

const maxRemarkLength = 100;

export function checkTransfer(path: SchemaPathTree<Transfer>, balance: () => number): void {
  required(path.MemName, { message: 'Admin.Ewallet.EnterId' });
  // A typed name isn't enough: the customer must choose a member from the list, which sets the id.
  // Typing again clears the id, and this fault comes back.
  validate(path.MemName, ({ valueOf }) =>
    valueOf(path.selectedMemberId) ? undefined : { kind: 'unknown', message: 'Admin.Ewallet.EnterId' },
  );
  required(path.transferAmt, { message: 'Admin.Ewallet.EnterAmountToTransfer' });
  checkAmount(path.transferAmt, 'Admin.Ewallet.EnterAmountToTransfer');
  // The whole balance may be sent: with 100 in the wallet, 100 passes and 100.01 doesn't. An
  // unreadable amount counts as 0 here, because `checkAmount` already reports it.
  validate(path.transferAmt, ({ value }) =>
    (parseAmount(value()) ?? 0) > balance()
      ? { kind: 'balance', message: 'Admin.Ewallet.InsufficientBalanceToTransfer' }
      : undefined,
  );
  required(path.remark, { message: 'Admin.Ewallet.EnterRemark' });
  maxLength(path.remark, maxRemarkLength);
}
