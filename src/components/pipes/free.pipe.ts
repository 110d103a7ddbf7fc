import { Pipe, inject, type PipeTransform } from '@angular/core';
import { isNothing } from '../../common/money.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';

/** What a delivery costs, which is "Free" where a server writes "$ 0.00". */
@Pipe({ name: 'free' })
export class FreePipe implements PipeTransform {
  private readonly labels = inject(AppLanguageValues);

  transform(amount: string | null | undefined): string {
    return (isNothing(amount) && this.labels.find('admin.livetracking.free')) || (amount ?? '');
  }
}
