import { formatDate, registerLocaleData } from '@angular/common';
import arabic from '@angular/common/locales/ar';
import spanish from '@angular/common/locales/es';
import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/app-language-values.ts';

registerLocaleData(spanish);
registerLocaleData(arabic);
const known = ['en', 'es', 'ar'];

/** A moment in one of the operator's formats, with the names of months and days in the customer's language. */
@Pipe({ name: 'datetime' })
export class DatetimePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(value: string | number | null | undefined, format: string): string {
    const locale = known.find((one) => one === this.labels.tag) ?? known[0];
    return value ? formatDate(value, format, locale) : '';
  }
}
