import { Pipe, inject, type PipeTransform } from '@angular/core';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

const first = /^\p{L}/u;
/** Of a word, but not of a unit: two letters at most behind a number. */
const firstOfEach = /(?<![\p{L}\p{M}\p{N}'’])(?!(?<=\p{N}\s)\p{L}{1,2}(?!\p{L}))\p{L}/gu;

/** Every word with a capital: "Smoke And Bacon"; outside English the first one. Others stay: "XL", "BBQ", "26 cm". */
@Pipe({ name: 'titlecase' })
export class TitleCasePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(text: string | null | undefined): string {
    return (text ?? '').replace(this.labels.tag === 'en' ? firstOfEach : first, (letter) => letter.toUpperCase());
  }
}
