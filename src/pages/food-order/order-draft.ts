import { Service, signal } from '@angular/core';
import type { OfferedCoupon, ShoppingCartItem } from '../../records/food-order.ts';
import type { DeliveryTime } from './food-delivery-payment-information/delivery-days.ts';

/**
 * The customer's entries for an order: time, note, document and coupon. They are still there after a look at the cart
 * or the menu.
 */
@Service()
export class OrderDraft {
  readonly deliveryTime = signal<DeliveryTime | undefined>(undefined);
  readonly note = signal('');
  readonly document = signal('');
  readonly coupon = signal<Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'> | undefined>(undefined);
  private lines: readonly number[] = [];

  /** Clears the entries unless the cart still has a line from when they were made. */
  resetForOtherCart(items: readonly ShoppingCartItem[]): void {
    const lines = items.map(({ Id }) => Id);
    if (!lines.some((id) => this.lines.includes(id))) {
      this.deliveryTime.set(undefined);
      this.note.set('');
      this.document.set('');
      this.coupon.set(undefined);
    }
    this.lines = lines;
  }
}
