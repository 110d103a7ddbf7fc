/*
 * Makes the shared `withoutMarkup` function usable in templates, passing its arguments straight
 * through.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { withoutMarkup } from '../../utility/texts/without-markup.ts';

@Pipe({ name: 'withoutMarkup' })
export class WithoutMarkupPipe implements PipeTransform {
  readonly transform = withoutMarkup;
}
