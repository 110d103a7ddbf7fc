import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { formatMoment } from '../../utility/texts/format-moment.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * Writes a day as "Jun 14, 2026" in the customer's language, or in the given format. It takes dates from replies and
 * texts like "2026-06-14". A text that isn't a date is shown unchanged. Like `DatetimePipe`, this pipe isn't pure.
 */
@Pipe({ name: 'day', pure: false })
export class DayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(text: string | null | undefined, format?: string): string {
    const day = this.today.dayOf(text);
    if (!day) return text ?? '';
    return format ? formatMoment(new Date(+day), format, this.labels.tag) : day.format(this.labels.tag);
  }
}
