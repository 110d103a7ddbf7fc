import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import { instantOf, momentText } from '../../utility/moment-text.ts';

/** "/Date(1735689600000)/" as "1/1/25, 12:00 AM"; empty when the parcel is not there yet. */
@Pipe({ name: 'parcelDate' })
export class ParcelDatePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(date: string | null): string {
    const instant = instantOf(date);
    return instant === undefined ? '' : momentText(instant, 'M/d/yy, h:mm a', this.labels.tag);
  }
}
