import { Pipe, inject, type PipeTransform } from '@angular/core';
import type { CalendarDay } from '../../common/calendar-day.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** Writes a weekday in short, such as "Mon". Arabic names lose their article, to be as short as the others. */
@Pipe({ name: 'weekday' })
export class WeekdayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(day: CalendarDay): string {
    return day.toDate().toLocaleDateString(this.labels.tag, { weekday: 'short' }).replace(/^ال/, '');
  }
}
