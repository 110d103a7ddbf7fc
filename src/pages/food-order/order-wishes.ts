import { Service, signal } from '@angular/core';
import type { OfferedCoupon, ShoppingCartItem } from '../../records/food-order.ts';
import type { DeliveryTime } from './food-delivery-payment-information/delivery-days.ts';

/** What the customer wishes for an order. Whoever looks at the cart or the menu again finds it on the way back. */
@Service()
export class OrderWishes {
  readonly deliveryTime = signal<DeliveryTime | undefined>(undefined);
  readonly note = signal('');
  readonly document = signal('');
  readonly coupon = signal<Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'> | undefined>(undefined);
  private lines: readonly number[] = [];

  /** They last as long as something of the cart that they were for. */
  follow(items: readonly ShoppingCartItem[]): void {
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
