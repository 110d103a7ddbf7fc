import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { Today } from '../../utility/texts/today.ts';

/** Which number is the month depends on the language. */
const form = { dateStyle: 'short', timeStyle: 'short', numberingSystem: 'latn' } as const;

/** "/Date(1735689600000)/" or a date of the usual form as "1/1/25, 12:00 AM"; empty without one, such as before the parcel is there. */
@Pipe({ name: 'parcelDate' })
export class ParcelDatePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(date: string | null): string {
    const moment = this.today.read(date ?? '');
    return Number.isNaN(+moment) ? '' : moment.toLocaleString(this.labels.tag, form).replace('\u202f', ' ');
  }
}
