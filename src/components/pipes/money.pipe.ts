import { Pipe, inject, type PipeTransform } from '@angular/core';
import { inCurrency, money } from '../../common/money.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * "$ 12.50". Beside amounts that the server has written, one of them says in which currency: `money: order.Total`.
 * Without it the customer's chosen currency counts, also for an amount that is written already but for its currency.
 */
@Pipe({ name: 'money', pure: false })
export class MoneyPipe implements PipeTransform {
  private readonly values = inject(AppVariables);

  transform(amount: number | string | null | undefined, like?: string | null): string {
    if (typeof amount === 'string') return amount && inCurrency(amount, this.values.currencySymbol);
    return typeof amount === 'number' ? money(amount, like || this.values.currencySymbol) : '';
  }
}
