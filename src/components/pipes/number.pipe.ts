import { Pipe, type PipeTransform } from '@angular/core';

/** A number with so many digits: "1.0-2" asks for one before the point, and for up to two behind it. */
@Pipe({ name: 'number' })
export class NumberPipe implements PipeTransform {
  transform(value: number | string | null | undefined, digits: string): string {
    if (value === null || value === undefined || value === '') return '';
    const [minimumIntegerDigits, least, most] = digits.split(/[.-]/).map(Number);
    const maximumFractionDigits = Math.max(least, most);
    return Number(value).toLocaleString('en-US', {
      minimumIntegerDigits,
      minimumFractionDigits: least,
      maximumFractionDigits,
    });
  }
}
