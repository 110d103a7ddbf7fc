import { Pipe, inject, type PipeTransform } from '@angular/core';
import { withAmount } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * Returns a label's text. An unknown key is shown unchanged. `insertedText`, such as a name or an amount, replaces the
 * "{0}" of the label, or is added after a label without "{0}".
 */
@Pipe({ name: 'labelname' })
export class LabelnamePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(key: string | null | undefined, insertedText?: string | number | null): string {
    const text = key ? (this.labels.find(key) ?? key) : '';
    return insertedText ? withAmount(text, String(insertedText)) : text;
  }
}
