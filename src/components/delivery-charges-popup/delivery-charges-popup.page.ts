/*
 * Shows a popup page with a single button, which closes it through `closer` and hands no result
 * back.
 */
import { Component } from '@angular/core';
import { closer } from '../../utility/closer.ts';
import { KIT } from '../kit.ts';

@Component({
  selector: 'app-delivery-charges-popup',
  template: `
    <main class="page row top">
      <ion-button fill="clear" class="end" (click)="close()">close</ion-button>
    </main>
  `,
  imports: [KIT],
})
export class DeliveryChargesPopupPage {
  protected readonly close = closer();
}
