import { Pipe, type PipeTransform } from '@angular/core';

const firstLetter = /(?<![\p{L}\p{M}\p{N}'’])\p{L}/gu;

/** Every word with a capital: "Smoke And Bacon". Others stay as they were typed: "XL", "BBQ". */
@Pipe({ name: 'titlecase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return (text ?? '').replace(firstLetter, (letter) => letter.toUpperCase());
  }
}
