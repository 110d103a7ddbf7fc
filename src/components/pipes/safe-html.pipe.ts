import { Pipe, type PipeTransform } from '@angular/core';

/** Returns the HTML unchanged. It is safe only for `innerHTML`, where Angular removes scripts. */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  transform(markup: string | null | undefined): string {
    return markup ?? '';
  }
}
