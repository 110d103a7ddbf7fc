import { Pipe, type PipeTransform } from '@angular/core';

/** Markup for an element's inner HTML. The framework's sanitiser takes scripts out of it there. */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  transform(markup: string | null | undefined): string {
    return markup ?? '';
  }
}
