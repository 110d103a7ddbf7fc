import { Service, signal } from '@angular/core';
import type { OfferedCoupon, ShoppingCartItem } from '../../records/food-order.ts';
import type { DeliveryTime } from './food-delivery-payment-information/delivery-days.ts';

/**
 * The customer's entries for an order: time, note, document and coupon. They are kept while the customer goes back to
 * the cart or the menu.
 */
@Service()
export class OrderDraft {
  readonly deliveryTime = signal<DeliveryTime | undefined>(undefined);
  readonly note = signal('');
  readonly documentUrl = signal('');
  readonly coupon = signal<Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'> | undefined>(undefined);
  private lineIds: readonly number[] = [];

  /** Clears the entries if they were made for another cart. Then `items` contains none of that cart's lines. */
  resetForOtherCart(items: readonly ShoppingCartItem[]): void {
    const lineIds = items.map(({ Id }) => Id);
    if (!lineIds.some((id) => this.lineIds.includes(id))) {
      this.deliveryTime.set(undefined);
      this.note.set('');
      this.documentUrl.set('');
      this.coupon.set(undefined);
    }
    this.lineIds = lineIds;
  }
}
