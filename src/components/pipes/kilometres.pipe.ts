import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** Writes a distance as "3.5 km". A text that isn't a plain number is shown unchanged. */
@Pipe({ name: 'kilometres' })
export class KilometresPipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(distance: number | string | null | undefined): string {
    if (distance === null || distance === undefined || distance === '') return '';
    const kilometres = Number(distance);
    if (Number.isNaN(kilometres)) return String(distance);
    return `${Math.round(kilometres * 10) / 10} ${this.labels.find('fooddelivery.KM') ?? 'km'}`;
  }
}
