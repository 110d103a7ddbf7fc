import { Component, effect, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { cartOutline, trashOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ShoppingCartItem } from '../../../records/food-order.ts';
import type { Wishlist } from '../../../records/shop.ts';
import { GoodsCartService } from '../../../services/cart/goods-cart.service.ts';
import { WishlistService } from '../../../services/hearts/wishlist.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { readField } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { removalConfirmer } from '../../../utility/messages/removal-question.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { ShopPages } from '../shop-pages.ts';

addIcons({ cartOutline, trashOutline });

@Component({
  selector: 'app-wishlist',
  templateUrl: './wishlist.page.html',
  // The button with the product's name covers the whole row. The other buttons are in front of it.
  styles: `
    .ware {
      position: relative;
    }
    .ware > button {
      z-index: 1;
    }
    @media (min-width: 1024px) {
      .panel {
        display: grid;
        grid-template-columns: 1fr 1fr;
        column-gap: 40px;
      }
      .ware:nth-child(2) {
        padding-top: var(--s1);
        border: 0;
      }
      .ware:nth-last-child(2):nth-child(odd) {
        padding-bottom: 0;
      }
    }
  `,
  imports: [IONIC, SHARED],
})
export class WishlistPage {
  private readonly appApiService = inject(AppApiService);
  private readonly changeAttempt = new Attempt();
  private readonly cart = inject(GoodsCartService);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly confirmRemoval = removalConfirmer();
  private readonly orderService = inject(OrderService);
  private readonly wishlist = inject(WishlistService);
  protected readonly pages = inject(ShopPages);

  protected readonly state = navigationState();
  protected readonly newWishlist = new PagedList(() => this.common.ask(this.appApiService.getWishlist()), {
    read: ({ r }) => {
      const items = readField<Wishlist>(r)?.Items ?? [];
      this.wishlist.replaceAll(items);
      return items;
    },
  });
  /** The ids of the products that are being put into the cart or removed from the wishlist. */
  private readonly busyIds = signal<ReadonlySet<number>>(new Set());

  constructor() {
    void this.newWishlist.next();
    // If a product is removed from the wishlist on the product's page, it also disappears here.
    effect(() => {
      const isInWishlist = ({ ProductId }: ShoppingCartItem) => this.wishlist.has(ProductId);
      if (!this.newWishlist.items().every(isInWishlist)) this.newWishlist.update((items) => items.filter(isInWishlist));
    });
  }

  protected isBusy({ ProductId }: ShoppingCartItem): boolean {
    return this.busyIds().has(ProductId);
  }

  /**
   * Puts a product into the cart, or opens its page if the customer has to choose options. The wishlist doesn't contain
   * the options, so the product is loaded first.
   */
  protected addtocart(item: ShoppingCartItem): Promise<void> {
    const { ProductId } = item;
    return this.change(item, async () => {
      const product = await this.common.ask(this.orderService.getProductbyId(ProductId), 'r');
      if (product?.ProductAttributes.length) {
        if (this.isInFront()) this.pages.openProduct(ProductId);
      } else if (await this.cart.add(ProductId)) void this.newWishlist.refresh();
    });
  }

  protected async delete(item: ShoppingCartItem): Promise<void> {
    if (!this.isBusy(item) && (await this.confirmRemoval())) await this.removeFromWishlist(item);
  }

  private removeFromWishlist(item: ShoppingCartItem): Promise<void> {
    const { ProductId } = item;
    return this.change(item, async () => {
      const removal = { ProductItemId: ProductId, ReturnQuantity: 0, IsRemoveFormCart: true } as const;
      const { r } = await this.common.ask(this.appApiService.removeFromWishlist(removal));
      if (!r) throw undefined;
      this.newWishlist.update((items) => items.filter((item) => item.ProductId !== ProductId));
      this.wishlist.forget(ProductId);
      // If the list is being loaded at the moment, the reply can still contain the removed product.
      if (this.newWishlist.isLoading()) void this.newWishlist.refresh();
    });
  }

  private async change({ ProductId }: ShoppingCartItem, run: () => Promise<void>): Promise<void> {
    if (this.busyIds().has(ProductId)) return;
    this.busyIds.update((ids) => new Set(ids).add(ProductId));
    await this.changeAttempt.run(() => run().catch((failure: unknown) => this.common.showFailure(failure)));
    this.busyIds.update((ids) => new Set([...ids].filter((id) => id !== ProductId)));
  }
}
