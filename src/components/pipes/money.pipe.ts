import { Pipe, inject, type PipeTransform } from '@angular/core';
import { amountText, findCurrencySymbol } from '../../common/money.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * Writes an amount with its currency symbol, as in "$ 12.50". A text that already has a symbol is shown unchanged. The
 * symbol is taken from `sampleAmount`, another amount of the same reply, as in `money: order.Total`. Without it, the
 * symbol of the customer's currency is used.
 */
@Pipe({ name: 'money', pure: false })
export class MoneyPipe implements PipeTransform {
  private readonly values = inject(AppVariables);

  transform(amount: number | string | null | undefined, sampleAmount?: string | number | null): string {
    return amountText(amount, findCurrencySymbol(String(sampleAmount ?? '')) || this.values.currencySymbol);
  }
}
