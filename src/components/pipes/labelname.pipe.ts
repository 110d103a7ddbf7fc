import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * The label's text; a key that the dictionary lacks shows as it is. Of several buttons with one label each names its
 * thing for those who only hear them.
 */
@Pipe({ name: 'labelname' })
export class LabelnamePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(key: string | null | undefined, thing?: string | number | null): string {
    const text = key ? (this.labels.find(key) ?? key) : '';
    return thing ? `${text} ${thing}` : text;
  }
}
