import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { Today } from '../../utility/texts/today.ts';

const dateFormat = { dateStyle: 'short', timeStyle: 'short', numberingSystem: 'latn', timeZone: 'UTC' } as const;

/**
 * Formats a date from the server, such as "/Date(1735689600000)/" or an ISO date, as "1/1/25, 12:00 AM". Without a
 * valid date, the result is an empty text. Like `DatetimePipe`, this pipe isn't pure.
 */
@Pipe({ name: 'parcelDate', pure: false })
export class ParcelDatePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(date: string | null): string {
    const dateTime = this.today.readDate(date ?? '');
    return Number.isNaN(+dateTime) ? '' : dateTime.toLocaleString(this.labels.tag, dateFormat).replace('\u202f', ' ');
  }
}
