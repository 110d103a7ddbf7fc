import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

const first = /^\p{L}/u;
/** The first letter of each word, except units: one or two letters after a number, as in "26 cm". */
const firstOfEach = /(?<![\p{L}\p{M}\p{N}'’])(?!(?<=\p{N}\s)\p{L}{1,2}(?!\p{L}))\p{L}/gu;

/**
 * Begins every word with a capital letter: "Smoke And Bacon". In other languages than English only the first word
 * changes. Existing capital letters don't change, as in "BBQ".
 */
@Pipe({ name: 'titlecase' })
export class TitleCasePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(text: string | null | undefined): string {
    return (text ?? '').replace(this.labels.tag === 'en' ? firstOfEach : first, (letter) => letter.toUpperCase());
  }
}
