import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppVariables } from '../../utility/app-variables.ts';
import { money } from '../../utility/money.ts';

/**
 * "$ 12.50". Beside amounts that the server has written, one of them says in which currency: `money: order.Total`.
 * Without it the customer's chosen currency counts.
 */
@Pipe({ name: 'money', pure: false })
export class MoneyPipe implements PipeTransform {
  private readonly values = inject(AppVariables);

  transform(amount: number | null | undefined, like?: string | null): string {
    return typeof amount === 'number' ? money(amount, like || this.values.currencySymbol) : '';
  }
}
