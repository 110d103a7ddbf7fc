/*
 * Shows a button with the number of units in a cart and opens that cart's page. The `name` input
 * goes through `Carts.cartToOpen`, and the label, the count and the path all come from the cart
 * that this returns.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { cart } from 'ionicons/icons';
import { Carts, type CartName } from '../../../services/cart/carts.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LabelnamePipe } from '../../pipes/labelname.pipe.ts';

addIcons({ cart });

/**
 * The loop has at most one entry, tracked by the count: going from 2 to 3 creates a new element,
 * and 0 shows none.
 */
@Component({
  selector: 'app-cart-button',
  template: `
    @if (canOrder) {
      <button class="tool" [attr.aria-label]="'name.cart' | labelname: cart().unitCount()" (click)="open()">
        <ion-icon name="cart" aria-hidden="true" />
        @for (count of cart().unitCount() ? [cart().unitCount()] : []; track count) {
          <span class="count">{{ count }}</span>
        }
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  imports: [IonIcon, LabelnamePipe],
})
export class CartButtonComponent {
  readonly name = input.required<CartName>();

  private readonly carts = inject(Carts);
  private readonly navigation = inject(NavController);
  /**
   * Read once at creation, so a later change doesn't show or hide an existing button.
   */
  protected readonly canOrder = inject(CommonUtility).placeOrderFromWebEnabled();
  protected readonly cart = computed(() => this.carts.cartToOpen(this.name()));

  protected open(): void {
    void this.navigation.navigateForward(this.cart().path, { state: { showBack: true } });
  }
}
