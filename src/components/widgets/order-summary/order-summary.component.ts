/*
 * Takes finished rows, so their order and amounts are decided before they arrive here. The only
 * action is to open `BreakUpComponent` in a dialog with the `breakdown` of a row.
 */
import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { FreePipe } from '../../pipes/free.pipe.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';
import { BreakUpComponent } from './break-up.component.ts';
import type { SummaryRow } from './summary-rows.ts';

addIcons({ informationCircleOutline });

/** The costs of an order, line by line. A tap on a line with an information icon shows the parts of its amount. */
@Component({
  selector: 'app-order-summary',
  templateUrl: './order-summary.component.html',
  styleUrl: './order-summary.component.css',
  imports: [FreePipe, IonIcon, LabelnamePipe],
  host: { class: 'slip' },
})
export class OrderSummaryComponent {
  readonly heading = input('Checkout.OrderSummary');
  readonly rows = input.required<readonly SummaryRow[]>();
  private readonly dialogs = inject(Dialogs);

  /**
   * The type admits undefined because `breakdown` is optional in a row, but `BreakUpComponent`
   * reads its title and entries, so call this only for a row that has one.
   */
  protected openBreakUp(breakdown: SummaryRow['breakdown']): void {
    // The sheet opens fully at 1, and dragging it down to 0 closes it; there is no height to rest
    // at in between.
    const modalOptions = { breakpoints: [0, 1], initialBreakpoint: 1, cssClass: 'fit' };
    void this.dialogs.open(BreakUpComponent, { breakdown }, modalOptions);
  }
}
