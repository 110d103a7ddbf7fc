import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { momentText } from '../../utility/texts/moment-text.ts';
import { Today } from '../../utility/texts/today.ts';

/**
 * A day of a reply, or one of our own: "Jun 14, 2026", in the customer's language, or in one of the operator's formats.
 * What is no date shows as it is.
 */
@Pipe({ name: 'day' })
export class DayPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);
  private readonly today = inject(Today);

  transform(text: string | null | undefined, format?: string): string {
    const day = this.today.dayOf(text)?.toDate();
    if (!day) return text ?? '';
    if (format) return momentText(day, format, this.labels.tag);
    const parts = { year: 'numeric', month: 'short', day: 'numeric', numberingSystem: 'latn' } as const;
    return day.toLocaleDateString(this.labels.tag, parts);
  }
}
