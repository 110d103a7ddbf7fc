/*
 * Keeps the product ids on the device and the displayed count in step with the server's wishlist.
 * Every change of the ids goes through one private method, which updates the shared variables and
 * the stored copy together. A toggle hands Hearts two callbacks, one that changes the local ids
 * and one that sends the change. The count is asked from the server after a change, because the
 * local ids can be incomplete.
 */
import { Service, inject } from '@angular/core';
import type { WishlistEntry } from '../../records/shop.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { LatestRequest } from '../../utility/lists/latest-request.ts';
import { OrderService } from '../server/order.service.ts';
import { Hearts } from './hearts.ts';
import { isEntryOf } from './wishlist-entry.ts';

/**
 * The customer's wishlist of shop goods. The server has the complete list. The device stores only product ids, and some
 * can be missing until the customer opens the wishlist page.
 */
@Service()
export class WishlistService {
  private readonly common = inject(CommonUtility);
  private readonly countRequest = new LatestRequest();
  private readonly hearts = inject(Hearts);
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  has(productId: number): boolean {
    return this.orderService.isProductInWishlist({}, productId);
  }

  async toggle(productId: number, onFailure: (failure: unknown) => void): Promise<void> {
    const { common, orderService, values } = this;
    // For a guest, addToWishlist would note the product itself, but removeFromWishlistItem
    // doesn't. Noting it here covers both directions.
    if (!values.isLogin) common.storePreviousPage(productId);
    await this.hearts.toggle({
      key: `goods ${productId}`,
      isOn: this.has(productId),
      setOn: (isOn) => {
        // The product is taken out even before it is added, so it never gets a second entry: with
        // 5 switched on, the ids 5, 7 become 7, 5.
        const others = (values.usersWishList ?? []).filter((entry) => !isEntryOf(entry, productId));
        this.store(isOn ? [...others, { ProductId: productId }] : others);
      },
      send: async (isOn) => {
        if (isOn) await common.ask(orderService.addToWishlist(productId));
        else await common.ask(orderService.removeFromWishlistItem(productId));
        this.refreshCount();
      },
      onFailure,
    });
  }

  replaceAll(items: readonly WishlistEntry[]): void {
    this.store(items.map(({ ProductId }) => ({ ProductId })));
    this.refreshCount();
  }

  /** Call this after the server has removed the product from the wishlist. */
  forget(productId: number): void {
    const entries = this.values.usersWishList ?? [];
    this.store(entries.filter((entry) => !isEntryOf(entry, productId)));
    this.refreshCount();
  }

  private store(entries: WishlistEntry[]): void {
    this.values.usersWishList = entries;
    this.common.keep('usersWishList', entries);
  }

  refreshCount(): void {
    this.countRequest.ask(this.orderService.getWishlistCount()).then(
      (count) => (this.values.wishlistCount = Number(count) || 0),
      () => undefined, // keeps the old count
    );
  }
}
