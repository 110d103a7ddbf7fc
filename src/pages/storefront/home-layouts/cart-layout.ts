import { Directive, computed, inject } from '@angular/core';
import { Carts } from '../../../services/cart/carts.ts';
import { HomeLayout } from './home-layout.ts';

@Directive()
export abstract class CartLayout extends HomeLayout {
  private readonly carts = inject(Carts);
  private readonly shownCart = computed(() => this.carts.cartToOpen('food'));
  protected readonly cartCount = computed(() => this.shownCart().unitCount());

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
    this.pages.open(this.shownCart().path, { showBack: true, FromPage: 'VendorDetails' });
  }
}
