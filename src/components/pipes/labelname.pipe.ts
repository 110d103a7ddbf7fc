import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/app-language-values.ts';

/** The label's text; a key that the dictionary lacks shows as it is. */
@Pipe({ name: 'labelname' })
export class LabelnamePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(key: string | null | undefined): string {
    return key ? (this.labels.find(key) ?? key) : '';
  }
}
