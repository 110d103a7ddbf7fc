import { Pipe, inject, type PipeTransform } from '@angular/core';
import { withAmount } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * "Order #40063": the number of an order, a ticket or the like, behind the label that says what it is. Some labels end in
 * the sign, and some servers send it with the number.
 */
@Pipe({ name: 'numbered' })
export class NumberedPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(number: string | number | null | undefined, key = ''): string {
    const name = (this.labels.find(key) ?? key).replace(/[\s#]+$/, '');
    if (!number) return name;
    const sign = `#${String(number).replace(/^[\s#]+/, '')}`;
    return name ? withAmount(name, sign) : sign;
  }
}
