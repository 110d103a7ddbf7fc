/*
 * Adds the food cart to `HomeLayout`, for layouts that show one. The unit count follows the cart
 * through computed signals; `cart()` leaves the opening to the home page, while `goToCart()` opens
 * the cart's own path.
 */
import { Directive, computed, inject } from '@angular/core';
import { Carts } from '../../../services/cart/carts.ts';
import { HomeLayout } from './home-layout.ts';

@Directive()
export abstract class HomeLayoutWithCart extends HomeLayout {
  private readonly carts = inject(Carts);
  private readonly cartToOpen = computed(() => this.carts.cartToOpen('food'));
  protected readonly cartCount = computed(() => this.cartToOpen().unitCount());

  protected search(): void {
    this.FoodDeliveryHomePage.search();
  }

  protected notifications(): void {
    this.FoodDeliveryHomePage.notifications();
  }

  protected cart(): void {
    this.FoodDeliveryHomePage.cart();
  }

  protected goToCart(): void {
    this.pages.open(this.cartToOpen().path, { showBack: true, FromPage: 'VendorDetails' });
  }
}
