import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { formatMoment } from '../../utility/texts/format-moment.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * Writes a date and time in the given format, in the operator's time zone and in the customer's language. The pipe isn't
 * pure, because the time zone can change: without one from the operator, it is the device's.
 */
@Pipe({ name: 'datetime', pure: false })
export class DatetimePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(value: string | number | null | undefined, format: string): string {
    if (!value) return '';
    const date = typeof value === 'string' ? this.today.readDate(value) : this.today.toOperatorTime(value);
    return formatMoment(date, format, this.labels.tag);
  }
}
