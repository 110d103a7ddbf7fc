import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string | null | undefined, length = 20): string {
    if (!text) return '';
    return text.length > length ? `${text.slice(0, length)}...` : text;
  }
}
