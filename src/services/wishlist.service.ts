import { Service, inject } from '@angular/core';
import type { WishlistEntry } from '../records/shop.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Newest } from '../utility/newest.ts';
import { isEntryOf } from '../utility/wishlist-entry.ts';
import { OrderService } from './order.service.ts';

/** The goods that a customer has put by. Hearts follow what this device knows of them; the server has the whole list. */
@Service()
export class WishlistService {
  private readonly common = inject(CommonUtility);
  private readonly counting = new Newest();
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  has(productId: number): boolean {
    return this.orderService.isProductInWishlist({}, productId);
  }

  async add(productId: number): Promise<void> {
    const { shoppingCart } = await this.common.ask(this.orderService.addToWishlist(productId));
    this.store([...(this.values.usersWishList ?? []), ...shoppingCart.slice(0, 1)]);
    this.refreshCount();
  }

  async remove(productId: number): Promise<void> {
    await this.common.ask(this.orderService.removeFromWishlistItem(productId));
    this.forget(productId);
  }

  /** The whole list, as the server has it now. */
  learn(items: readonly WishlistEntry[]): void {
    this.store(items.map(({ ProductId }) => ({ ProductId })));
    this.refreshCount();
  }

  /** For a product that has left the server's list. */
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
    this.counting.ask(this.orderService.getWishlistCount()).then(
      (count) => (this.values.wishlistCount = Number(count) || 0),
      () => undefined, // the last number stays
    );
  }
}
