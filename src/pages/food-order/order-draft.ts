import { Service, signal } from '@angular/core';
import type { OfferedCoupon, PaymentMethodOption, ShoppingCartItem } from '../../records/food-order.ts';
import type { DeliveryTime } from './food-delivery-payment-information/delivery-days.ts';

/**
 * The customer's entries at the checkout: delivery time, note, document, coupon and payment method. They are kept when
 * the customer leaves the checkout and comes back.
 */
@Service()
export class OrderDraft {
  readonly deliveryTime = signal<DeliveryTime | undefined>(undefined);
  /** True if the customer has tapped a day or a time. Then no other time may take the place of the chosen one. */
  readonly isTimeChosen = signal(false);
  readonly note = signal('');
  readonly documentUrl = signal('');
  readonly coupon = signal<Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'> | undefined>(undefined);
  /** The way to pay that the checkout has shown last, apart from the wallet. */
  readonly paymentMethod = signal<PaymentMethodOption | undefined>(undefined);
  private itemIds: readonly number[] = [];

  /** Clears the entries if they were made for another cart: one that had none of the `items`. */
  resetIfOtherCart(items: readonly ShoppingCartItem[]): void {
    const itemIds = items.map(({ Id }) => Id);
    if (!itemIds.some((id) => this.itemIds.includes(id))) {
      this.deliveryTime.set(undefined);
      this.isTimeChosen.set(false);
      this.paymentMethod.set(undefined);
      this.note.set('');
      this.documentUrl.set('');
      this.coupon.set(undefined);
    }
    this.itemIds = itemIds;
  }
}
