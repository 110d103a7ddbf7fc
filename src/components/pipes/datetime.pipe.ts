import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { momentText } from '../../utility/texts/moment-text.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * A moment in one of the operator's formats and on the operator's clocks, with the names of months and days in the
 * customer's language. A `Date` reads as it is.
 */
@Pipe({ name: 'datetime' })
export class DatetimePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(value: Date | string | number | null | undefined, format: string): string {
    if (!value) return '';
    const date = typeof value === 'string' ? this.today.read(value) : value;
    return momentText(typeof date === 'number' ? this.today.clock(date) : date, format, this.labels.tag);
  }
}
