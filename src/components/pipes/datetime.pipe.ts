import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import { momentText } from '../../utility/moment-text.ts';

/** A moment in one of the operator's formats, with the names of months and days in the customer's language. */
@Pipe({ name: 'datetime' })
export class DatetimePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(value: Date | string | number | null | undefined, format: string): string {
    return value ? momentText(value, format, this.labels.tag) : '';
  }
}
