import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { formatMoment } from '../../utility/texts/format-moment.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * Writes a date and time in the given format, in the operator's time zone and in the customer's language. A `Date`
 * object isn't converted to that time zone.
 */
@Pipe({ name: 'datetime' })
export class DatetimePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(value: Date | string | number | null | undefined, format: string): string {
    if (!value) return '';
    const date = typeof value === 'string' ? this.today.readDate(value) : value;
    return formatMoment(typeof date === 'number' ? this.today.toOperatorTime(date) : date, format, this.labels.tag);
  }
}
