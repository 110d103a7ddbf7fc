import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { counted } from '../../utility/texts/counted.ts';

/** "2 services": a number in the label that has its words. */
@Pipe({ name: 'counted' })
export class CountedPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(count: number | string, key: string): string {
    return counted(this.labels.find(key) ?? '', Number(count));
  }
}
