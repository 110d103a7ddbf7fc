import { maxLength, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { parseAmount } from '../../../common/typed-numbers.ts';
import type { WalletAmount } from '../../../records/wallet.ts';
import { checkAmount } from '../check-amount.ts';

export interface Payout {
  encashAmt: string;
  remark: string;
}

interface Limits {
  /** NaN if the server has sent no readable balance. */
  balance: number;
  minimumAmount: number;
}

/** The label key of the message for a balance below the smallest possible withdrawal. */
export const balanceTooLowLabel = 'Admin.Ewallet.insufficientbalance';
const maxRemarkLength = 100;

/** Reads the number in a balance such as "$ 1500.00". */
export const parseBalance = (balance: WalletAmount) =>
  typeof balance === 'number' ? balance : Number(balance.split(/\s/)[1] ?? NaN);

/**
 * Validates the form to withdraw money. The form compares the balance only with the smallest possible withdrawal. The
 * server checks whether the balance is enough for the typed amount.
 */
export function checkPayout(path: SchemaPathTree<Payout>, limits: () => Limits, tooLittleMessage: () => string): void {
  validate(path.encashAmt, ({ value }) => {
    const { balance, minimumAmount } = limits();
    const amount = parseAmount(value());
    if (balance < minimumAmount) return { kind: 'balance', message: balanceTooLowLabel };
    return amount !== undefined && amount < minimumAmount ? { kind: 'least', message: tooLittleMessage() } : undefined;
  });
  checkAmount(path.encashAmt, 'Admin.Ewallet.EnterAmount');
  required(path.encashAmt, { message: 'Admin.Ewallet.EnterAmount' });
  required(path.remark, { message: 'Admin.Ewallet.EnterRemark' });
  validate(path.remark, ({ value }) =>
    value().trim() ? undefined : { kind: 'blank', message: 'Admin.Ewallet.EnterRemark' },
  );
  maxLength(path.remark, maxRemarkLength);
}
