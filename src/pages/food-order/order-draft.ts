import { Service, inject, signal, type WritableSignal } from '@angular/core';
import type { SelectListItem } from '../../records/envelope.ts';
import type { OfferedCoupon, PaymentMethodOption } from '../../records/food-order.ts';
import { LatePurchases } from '../../services/purchases/late-purchases.ts';
import { TypedForms } from '../../utility/store/typed-forms.ts';
import type { DeliveryTime } from './food-delivery-payment-information/delivery-days.ts';

/** After this time, an order isn't continued: its delivery time would be over. */
const maxAgeMs = 3_600_000;

/**
 * What the customer has chosen and entered for an order. It is kept while they look at the menu or the cart again, and
 * if the application has to be loaded again.
 */
@Service()
export class OrderDraft {
  private readonly vendorId = signal(0);
  readonly deliveryMethod = signal<SelectListItem | undefined>(undefined);
  readonly deliveryTime = signal<DeliveryTime | undefined>(undefined);
  /** True if the customer has tapped a day or a time. Then no other time may take the place of the chosen one. */
  readonly isTimeChosen = signal(false);
  readonly note = signal('');
  readonly documentUrl = signal('');
  readonly coupon = signal<Pick<OfferedCoupon, 'Couponcode' | 'DiscountTypeId'> | undefined>(undefined);
  /** The way to pay that the checkout has shown last, apart from the wallet. */
  readonly paymentMethod = signal<PaymentMethodOption | undefined>(undefined);
  readonly usesWallet = signal(false);
  readonly walletPassword = signal('');

  private readonly forms = inject(TypedForms);
  /** What a restart keeps. The wallet isn't in it, because it needs the password. */
  private readonly keptEntries: Record<string, WritableSignal<unknown>> = {
    vendorId: this.vendorId,
    deliveryMethod: this.deliveryMethod,
    deliveryTime: this.deliveryTime,
    isTimeChosen: this.isTimeChosen,
    note: this.note,
    documentUrl: this.documentUrl,
    coupon: this.coupon,
    paymentMethod: this.paymentMethod,
  };

  constructor() {
    inject(LatePurchases).made.subscribe((kind) => kind === 'food' && this.clear());
    const { at, entries } = this.forms.take('order');
    if (Date.now() - Number(at) < maxAgeMs) {
      for (const [name, value] of Object.entries(JSON.parse(String(entries)) as object))
        this.keptEntries[name].set(value);
    }
    this.forms.restarts.subscribe((event) => {
      if (!this.vendorId()) return;
      const values = Object.entries(this.keptEntries).map(([name, entry]) => [name, entry()]);
      this.forms.keep('order', { at: Date.now(), entries: JSON.stringify(Object.fromEntries(values)) }, event);
    });
  }

  isFor(vendorId: number): boolean {
    return this.vendorId() === vendorId;
  }

  /** Call this before something is entered: entries for another vendor are cleared. */
  beginFor(vendorId: number): void {
    if (!this.isFor(vendorId)) this.clear();
    this.vendorId.set(vendorId);
  }

  /** Call this when the order is placed, or when the cart is empty. */
  clear(): void {
    this.vendorId.set(0);
    this.deliveryMethod.set(undefined);
    this.deliveryTime.set(undefined);
    this.isTimeChosen.set(false);
    this.note.set('');
    this.documentUrl.set('');
    this.coupon.set(undefined);
    this.paymentMethod.set(undefined);
    this.usesWallet.set(false);
    this.walletPassword.set('');
  }
}
