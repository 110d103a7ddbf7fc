/*
 * Shows the parts of one charge as a list of names and amounts, with the rate in brackets where a
 * part has one. The caller passes in the title and entries, and the amounts are already formatted
 * texts.
 */
import { Component, input } from '@angular/core';
import type { TaxSummary } from '../../records/food-order.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../pipes/title-case.pipe.ts';
import type { SummaryRow } from './summary-rows.ts';

/** From this type on a charge has no rate. */
const firstWithoutRate = 5;

/** A sheet with the parts of a charge. */
@Component({
  selector: 'app-break-up',
  template: `
    <main class="page">
      <h2>{{ breakUp().title | labelname | titlecase }}</h2>
      <dl class="sums">
        @for (entry of breakUp().entries; track $index) {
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
  imports: [LabelnamePipe, TitleCasePipe],
})
export class BreakUpComponent {
  readonly breakUp = input.required<NonNullable<SummaryRow['breakUp']>>();

  protected hasRate({ TaxTypeId }: TaxSummary): boolean {
    // `hasRates` shows the rate for every entry. Without it the type decides: an entry of type 4
    // shows its rate, one of type 5 doesn't.
    return !!this.breakUp().hasRates || TaxTypeId < firstWithoutRate;
  }
}
