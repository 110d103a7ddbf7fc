import { Pipe, inject, type PipeTransform } from '@angular/core';
import { CalendarDay } from '../../common/calendar-day.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** "Jun 14, 2026", in the customer's language. What is no date shows as it is. */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(text: string | null | undefined): string {
    const day = CalendarDay.parse(text ?? '');
    const format = { year: 'numeric', month: 'short', day: 'numeric', numberingSystem: 'latn' } as const;
    return day?.toDate().toLocaleDateString(this.labels.tag, format) ?? text ?? '';
  }
}
