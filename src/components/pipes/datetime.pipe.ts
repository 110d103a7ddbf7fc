import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { formatMoment } from '../../utility/texts/format-moment.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * Writes a date and time in one of the operator's formats and in the operator's time zone, with the names of months and
 * days in the customer's language. A `Date` is written without conversion between time zones.
 */
@Pipe({ name: 'datetime' })
export class DatetimePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(value: Date | string | number | null | undefined, format: string): string {
    if (!value) return '';
    const date = typeof value === 'string' ? this.today.readDate(value) : value;
    return formatMoment(typeof date === 'number' ? this.today.operatorTime(date) : date, format, this.labels.tag);
  }
}
