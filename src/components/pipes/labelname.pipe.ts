import { Pipe, inject, type PipeTransform } from '@angular/core';
import { withAmount } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * Finds a label's text by its key; an unknown key is shown unchanged. A name, number or amount in `insertedText` replaces the
 * label's "{0}", or follows the label if that has none.
 */
@Pipe({ name: 'labelname' })
export class LabelnamePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(key: string | null | undefined, insertedText?: string | number | null): string {
    const text = key ? (this.labels.find(key) ?? key) : '';
    return insertedText ? withAmount(text, String(insertedText)) : text;
  }
}
