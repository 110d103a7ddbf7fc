import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { counted } from '../../utility/texts/counted.ts';

/** Puts a number into a label with singular and plural, as "1 service" and "2 services". */
@Pipe({ name: 'counted' })
export class CountedPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(count: number | string, key: string): string {
    return counted(this.labels.find(key) ?? '', Number(count));
  }
}
