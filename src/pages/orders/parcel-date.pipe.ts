import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { Today } from '../../utility/texts/today.ts';

/** Which number is the month depends on the language. */
const form = { dateStyle: 'short', timeStyle: 'short', numberingSystem: 'latn' } as const;

/** "/Date(1735689600000)/" or a date of the usual form as "1/1/25, 12:00 AM"; empty when the parcel is not there yet. */
@Pipe({ name: 'parcelDate' })
export class ParcelDatePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(date: string | null): string {
    if (!date) return '';
    return this.today.read(date).toLocaleString(this.labels.tag, form).replace('\u202f', ' ');
  }
}
