import { Pipe, type PipeTransform } from '@angular/core';

const word = /[\p{L}\p{N}][\p{L}\p{M}\p{N}'’]*/gu;

/** Every word with a capital: "Smoke And Bacon". */
@Pipe({ name: 'titlecase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return (text ?? '').replace(word, ([first, ...rest]) => first.toUpperCase() + rest.join('').toLowerCase());
  }
}
