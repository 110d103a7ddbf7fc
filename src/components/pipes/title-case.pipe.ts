import { Pipe, type PipeTransform } from '@angular/core';

/** Of a word, but not of a unit: two letters at most behind a number. */
const firstLetter = /(?<![\p{L}\p{M}\p{N}'’])(?!(?<=\p{N}\s)\p{L}{1,2}(?!\p{L}))\p{L}/gu;

/** Every word with a capital: "Smoke And Bacon". Others stay as they were typed: "XL", "BBQ", "26 cm". */
@Pipe({ name: 'titlecase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return (text ?? '').replace(firstLetter, (letter) => letter.toUpperCase());
  }
}
