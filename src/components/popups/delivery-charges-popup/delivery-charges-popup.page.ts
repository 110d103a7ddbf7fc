/*
 * Shows a heading and a button that closes the page without a result.
 */
import { Component } from '@angular/core';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

/**
 * The top margin keeps the button clear of the device's status bar or notch, whose height Ionic
 * provides in the variable.
 */
@Component({
  selector: 'app-delivery-charges-popup',
  template: `
    <main class="page row top">
      <h1 class="unseen">{{ 'Checkout.deliverycharges.label.deliverycharges' | labelname }}</h1>
      <ion-button fill="clear" class="end" (click)="close()">close</ion-button>
    </main>
  `,
  styles: `
    main {
      margin-top: var(--ion-safe-area-top);
    }
  `,
  imports: [IONIC, LabelnamePipe],
})
export class DeliveryChargesPopupPage {
  protected readonly close = pageCloser();
}
