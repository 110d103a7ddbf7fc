import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

const firstLetter = /^\p{L}/u;
/**
 * Finds the first letter of each word, but not of units: one or two letters after a number, as in "26 cm". Words with a
 * capital letter inside, such as "mAh", aren't found either.
 */
const wordStarts = /(?<![\p{L}\p{M}\p{N}'’])(?!(?<=\p{N}\s)\p{L}{1,2}(?!\p{L}))(?!\p{Ll}+\p{Lu})\p{L}/gu;

/**
 * Begins each word with a capital letter, as in "Smoke And Bacon", except units such as "cm". In other languages than
 * English, only the first word changes. Angular's own pipe would also change "BBQ" into "Bbq".
 */
@Pipe({ name: 'titlecase' })
export class TitleCasePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(text: string | null | undefined): string {
    return (text ?? '').replace(this.labels.tag === 'en' ? wordStarts : firstLetter, (letter) => letter.toUpperCase());
  }
}
