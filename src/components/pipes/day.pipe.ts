import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { formatMoment } from '../../utility/texts/format-moment.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * Writes a day as "Jun 14, 2026" in the customer's language, or in the given format. It takes dates from replies and
 * texts like "2026-06-14". A text that isn't a date is shown unchanged.
 */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(text: string | null | undefined, format?: string): string {
    const day = this.today.dayOf(text)?.toDate();
    if (!day) return text ?? '';
    if (format) return formatMoment(day, format, this.labels.tag);
    const dateFormat = { year: 'numeric', month: 'short', day: 'numeric', numberingSystem: 'latn' } as const;
    return day.toLocaleDateString(this.labels.tag, dateFormat);
  }
}
