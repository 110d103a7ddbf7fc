import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { withCount } from '../../utility/texts/with-count.ts';

/** Puts a number into a label that has a singular and a plural form, such as "1 service" and "2 services". */
@Pipe({ name: 'withCount' })
export class WithCountPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(count: number | string, key: string): string {
    return withCount(this.labels.find(key) ?? '', Number(count));
  }
}
