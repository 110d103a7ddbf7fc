import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/app-language-values.ts';
import type { CalendarDay } from '../../utility/calendar-day.ts';

/** "Mon". Three letters, or a few: Arabic names go without their article. */
@Pipe({ name: 'weekday' })
export class WeekdayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(day: CalendarDay): string {
    return day.toDate().toLocaleDateString(this.labels.tag, { weekday: 'short' }).replace(/^ال/, '');
  }
}
