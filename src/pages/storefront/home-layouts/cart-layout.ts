import { Directive, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CartCount } from '../../../services/cart-count.service.ts';
import { EventsService } from '../../../services/events.service.ts';
import { OrderService } from '../../../services/order.service.ts';
import { HomeLayout } from './home-layout.ts';

/** A layout that knows what is in the food cart, and leads there. */
@Directive()
export abstract class CartLayout extends HomeLayout {
  private readonly counter = inject(CartCount);
  private readonly orderService = inject(OrderService);

  /** The number on all cart buttons; the cart itself may tell it first. */
  protected readonly cartCount = linkedSignal(() => this.values.count);

  constructor() {
    super();
    if (this.values.isLogin) void this.getOrderTotal();
    inject(EventsService)
      .reloadedCartcount.pipe(takeUntilDestroyed())
      .subscribe((isChanged) => isChanged && this.values.isLogin && this.getCartListCount());
  }

  protected getCartListCount(): void {
    this.counter.refresh();
  }

  /** Without an answer the last count stays. */
  private async getOrderTotal(): Promise<void> {
    const reply = await this.common.ask(this.orderService.getFoodDeliveryCartlist()).catch(() => undefined);
    const cart = reply?.shoppingCartModel[0];
    if (cart) this.cartCount.set(cart.Items.reduce((sum, { Quantity }) => sum + Quantity, 0));
  }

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
    this.ways.open('food-delivery-shopping-cart', { showBack: true, FromPage: 'VendorDetails' });
  }
}
