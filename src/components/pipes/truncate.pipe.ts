/*
 * Shortens long texts; the dots come on top of `maxLength`, giving up to 23 characters by default.
 */
import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string | null | undefined, maxLength = 20): string {
    if (!text) return '';
    return text.length > maxLength ? `${text.slice(0, maxLength)}...` : text;
  }
}
