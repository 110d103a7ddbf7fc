import { Component, input } from '@angular/core';
import type { TaxSummary } from '../../../records/food-order.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../../pipes/title-case.pipe.ts';
import { IconComponent } from '../icon/icon.component.ts';
import type { SummaryRow } from './summary-rows.ts';

const defaultFirstTypeWithoutRate = 5; // charges with this `TaxTypeId` or a higher one have no tax rate

/** A window that lists the parts of a charge, such as its taxes. */
@Component({
  selector: 'app-break-up',
  template: `
    <main class="page">
      <div class="row">
        <h2>{{ breakdown().title | labelname | titlecase }}</h2>
        <button class="tool end" [attr.aria-label]="'close' | labelname" (click)="close()">
          <svg icon="close"></svg>
        </button>
      </div>
      <dl class="sums">
        @for (entry of breakdown().entries; track $index) {
          <div>
            <dt>
              {{ entry.TaxName }}
              @if (hasRate(entry)) {
                ({{ entry.TaxRate }}%)
              }
            </dt>
            <dd>{{ entry.TaxAmountString }}</dd>
          </div>
        }
      </dl>
    </main>
  `,
  styles: `
    h2 {
      margin-block: var(--s3);
    }
  `,
  imports: [IconComponent, LabelnamePipe, TitleCasePipe],
  host: { class: 'ion-content-scroll-host' }, // a swipe scrolls the dialog, and closes it only at its top
})
export class BreakUpComponent {
  readonly breakdown = input.required<NonNullable<SummaryRow['breakdown']>>();
  protected readonly close = pageCloser();

  protected hasRate({ TaxTypeId }: TaxSummary): boolean {
    return TaxTypeId < (this.breakdown().firstTypeWithoutRate ?? defaultFirstTypeWithoutRate);
  }
}
