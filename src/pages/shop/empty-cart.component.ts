/*
 * Shows a picture, a text and a hint in place of an empty cart, with a button that leads back to
 * the initial screen.
 */
import { Component, inject } from '@angular/core';
import { KIT } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** Nothing to buy yet, and the way to what there is. */
@Component({
  selector: 'app-empty-cart',
  template: `
    <no-record-found
      imagePath="../assets/empty-cart.png"
      [text]="'ShoppingCart.CartIsEmpty' | labelname"
      [hint]="'app.cart.addproducttocheckout' | labelname"
    >
      <ion-button (click)="gohome()">{{ 'Checkout.ThankYou.Continue' | labelname }}</ion-button>
    </no-record-found>
  `,
  imports: [KIT, SHARED],
})
export class EmptyCartComponent {
  private readonly common = inject(CommonUtility);

  protected gohome(): void {
    // CommonUtility decides which screen that is, so no path is fixed here.
    this.common.redirectToInitialScreen();
  }
}
