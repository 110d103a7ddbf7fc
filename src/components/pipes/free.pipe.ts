import { Pipe, inject, type PipeTransform } from '@angular/core';
import { isZeroAmount } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** Writes "Free" for a price of zero, such as "$ 0.00", and any other price unchanged. */
@Pipe({ name: 'free' })
export class FreePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(amount: string | null | undefined): string {
    return (isZeroAmount(amount) && this.labels.find('admin.livetracking.free')) || (amount ?? '');
  }
}
