import { Pipe, inject, type PipeTransform } from '@angular/core';
import type { CalendarDay } from '../../common/calendar-day.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/**
 * Writes the short name of a weekday, such as "Mon". The article "ال" is removed from Arabic names to make them
 * shorter.
 */
@Pipe({ name: 'weekday' })
export class WeekdayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(day: CalendarDay): string {
    return day.format(this.labels.tag, { weekday: 'short' }).replace(/^ال/, '');
  }
}
