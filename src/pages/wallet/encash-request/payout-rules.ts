import { maxLength, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { typedAmount } from '../../../common/typed-numbers.ts';
import type { Sum } from '../../../records/wallet.ts';
import { checkAmount } from '../check-amount.ts';

export interface PayoutWish {
  encashAmt: string;
  remark: string;
}

interface Limits {
  /** NaN where the server's text holds none. */
  balance: number;
  least: number;
}

/** Label for a balance that is not worth a withdrawal. */
export const tooPoor = 'Admin.Ewallet.insufficientbalance';
const remarkMaxLength = 100;

/** The amount in "$ 1500.00", or as it comes. */
export const balanceOf = (balance: Sum) =>
  typeof balance === 'number' ? balance : Number(balance.split(/\s/)[1] ?? NaN);

/** The server compares the amount with the balance; here the balance has to be worth a withdrawal at all. `tooLittle` says how much it has to be. */
export function checkPayout(path: SchemaPathTree<PayoutWish>, limits: () => Limits, tooLittle: () => string): void {
  validate(path.encashAmt, ({ value }) => {
    const { balance, least } = limits();
    const amount = typedAmount(value());
    if (balance < least) return { kind: 'balance', message: tooPoor };
    return amount !== undefined && amount < least ? { kind: 'least', message: tooLittle() } : undefined;
  });
  checkAmount(path.encashAmt, 'Admin.Ewallet.EnterAmount');
  required(path.encashAmt, { message: 'Admin.Ewallet.EnterAmount' });
  required(path.remark, { message: 'Admin.Ewallet.EnterRemark' });
  validate(path.remark, ({ value }) =>
    value().trim() ? undefined : { kind: 'blank', message: 'Admin.Ewallet.EnterRemark' },
  );
  maxLength(path.remark, remarkMaxLength);
}
