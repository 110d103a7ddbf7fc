import { Pipe, inject, type PipeTransform } from '@angular/core';
import { withAmount } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * Writes a label and a number as "Order #40063". The "#" is written only once, even if the label or the server's number
 * already contains one.
 */
@Pipe({ name: 'numbered' })
export class NumberedPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(number: string | number | null | undefined, key = ''): string {
    const name = (this.labels.find(key) ?? key).replace(/[\s#]+$/, '');
    if (!number) return name;
    const numberWithHash = `#${String(number).replace(/^[\s#]+/, '')}`;
    return name ? withAmount(name, numberWithHash) : numberWithHash;
  }
}
