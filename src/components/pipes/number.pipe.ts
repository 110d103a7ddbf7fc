import { Pipe, type PipeTransform } from '@angular/core';

/**
 * Writes a number with the given number of digits. "1.0-2" means: at least one digit before the decimal point, and
 * between zero and two digits after it.
 */
@Pipe({ name: 'number' })
export class NumberPipe implements PipeTransform {
  transform(value: number | string | null | undefined, digits: string): string {
    if (value === null || value === undefined || value === '') return '';
    const [minimumIntegerDigits, minDecimals, maxDecimals] = digits.split(/[.-]/).map(Number);
    const maximumFractionDigits = Math.max(minDecimals, maxDecimals);
    return Number(value).toLocaleString('en-US', {
      minimumIntegerDigits,
      minimumFractionDigits: minDecimals,
      maximumFractionDigits,
    });
  }
}
