/*
 * Draws grey panels in the layout of a payment page while its data is loading. The caller passes
 * the heights, so the placeholder can match the page that follows. The host has no box of its own,
 * which leaves the main element to the parent's layout.
 */
import { Component, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';

@Component({
  selector: 'app-payment-placeholder',
  template: `
    <main class="page split" aria-busy="true">
      @for (column of columns(); track $index) {
        <div class="stack">
          @for (height of column; track $index) {
            <section class="panel" [style.min-height.px]="height">
              <h2><ion-skeleton-text animated="true" style="width: 45%" /></h2>
              <ion-skeleton-text animated="true" />
              <ion-skeleton-text animated="true" style="width: 70%" />
            </section>
          }
        </div>
      }
    </main>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-skeleton-text {
      margin-block: var(--s3);
    }
    h2 ion-skeleton-text {
      height: 18px;
      margin: 0;
    }
  `,
  imports: [IonSkeletonText],
})
export class PaymentPlaceholderComponent {
  /**
   * For example, [[120, 80], [200]] gives two columns, the first with two panels. Heights may
   * repeat, as the loops track by index.
   */
  readonly columns = input.required<readonly (readonly number[])[]>(); // the heights of each column's panels in pixels
}
