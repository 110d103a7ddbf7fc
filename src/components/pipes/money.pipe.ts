import { Pipe, inject, type PipeTransform } from '@angular/core';
import { asWritten, symbolOf } from '../../common/money.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * "$ 12.50", also for an amount that the server has sent as a number or written without its currency. Beside amounts that
 * it has written, one of them says in which currency: `money: order.Total`. Without it the customer's chosen one counts.
 */
@Pipe({ name: 'money', pure: false })
export class MoneyPipe implements PipeTransform {
  private readonly values = inject(AppVariables);

  transform(amount: number | string | null | undefined, like?: string | number | null): string {
    return asWritten(amount, symbolOf(String(like ?? '')) || this.values.currencySymbol);
  }
}
