import { Pipe, inject, type PipeTransform } from '@angular/core';
import { withAmount } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * The label's text; a key that the dictionary lacks shows as it is. With a `thing` the label is about that one: its name,
 * number or amount stands in the label's place for it, "{0}", or behind the label.
 */
@Pipe({ name: 'labelname' })
export class LabelnamePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(key: string | null | undefined, thing?: string | number | null): string {
    const text = key ? (this.labels.find(key) ?? key) : '';
    return thing ? withAmount(text, String(thing)) : text;
  }
}
