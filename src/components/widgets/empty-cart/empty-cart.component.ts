/*
 * Tells the customer that a cart is empty and offers ways to go on. `Carts.cartToOpen` picks a
 * cart for the one named by the input, and its unit count decides the buttons. If it has units, a
 * button that opens it appears, and the button to continue shopping changes from solid to clear so
 * that it stands back.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Carts, type CartName } from '../../../services/cart/carts.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

@Component({
  selector: 'app-empty-cart',
  template: `
    <no-record-found
      [imagePath]="cart() === 'food' ? '../assets/cart_empty.png' : '../assets/empty-cart.png'"
      [text]="'ShoppingCart.CartIsEmpty' | labelname"
      [hint]="'app.cart.addproducttocheckout' | labelname"
    >
      @if (cartToOpen().unitCount()) {
        <ion-button (click)="openOtherCart()">{{ 'app.cart.other' | labelname }}</ion-button>
      }
      <ion-button [fill]="cartToOpen().unitCount() ? 'clear' : 'solid'" (click)="gohome()">
        {{ 'Checkout.ThankYou.Continue' | labelname }}
      </ion-button>
    </no-record-found>
  `,
  imports: [IONIC, SHARED],
})
export class EmptyCartComponent {
  readonly cart = input.required<CartName>();

  private readonly carts = inject(Carts);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  /**
   * The computed returns a cart object, not a number, so the template needs a second call,
   * `cartToOpen().unitCount()`.
   */
  protected readonly cartToOpen = computed(() => this.carts.cartToOpen(this.cart()));

  protected openOtherCart(): void {
    // The flag travels in the navigation state and not in the path, so a page opened directly by
    // its address doesn't get it.
    void this.navigation.navigateForward(this.cartToOpen().path, { state: { showBack: true } });
  }

  protected gohome(): void {
    this.common.redirectToInitialScreen();
  }
}
