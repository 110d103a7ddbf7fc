import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import { instantOf } from '../../utility/moment-text.ts';

/** Which number is the month depends on the language. */
const form = { dateStyle: 'short', timeStyle: 'short', numberingSystem: 'latn' } as const;

/** "/Date(1735689600000)/" or a date of the usual form as "1/1/25, 12:00 AM"; empty when the parcel is not there yet. */
@Pipe({ name: 'parcelDate' })
export class ParcelDatePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(date: string | null): string {
    if (!date) return '';
    return new Date(instantOf(date) ?? date).toLocaleString(this.labels.tag, form).replace('\u202f', ' ');
  }
}
