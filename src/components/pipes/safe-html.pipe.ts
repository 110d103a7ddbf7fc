import { Pipe, type PipeTransform } from '@angular/core';

/** Passes HTML on to an element's `innerHTML`, where Angular removes scripts from it. */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  transform(markup: string | null | undefined): string {
    return markup ?? '';
  }
}
