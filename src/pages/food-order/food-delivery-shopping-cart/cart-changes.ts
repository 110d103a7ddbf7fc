import { inject, type Signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Popups } from '../../../components/popups/popups.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { ShoppingCartItem } from '../../../records/food-order.ts';
import { FoodCartService } from '../../../services/cart/food-cart.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { removalConfirmer } from '../../../utility/messages/removal-question.ts';

/** Changes the items, the coupon and the gift cards of a cart. The cart page has no buttons for these changes yet. */
export abstract class CartChanges {
  protected readonly common = inject(CommonUtility);
  protected readonly foodCart = inject(FoodCartService);
  private readonly confirmRemoval = removalConfirmer();
  protected readonly navigation = inject(NavController);
  protected readonly orderService = inject(OrderService);
  protected readonly popups = inject(Popups);
  protected readonly values = inject(AppVariables);

  protected readonly cart = this.foodCart.cart.content;
  protected abstract readonly deliveryMethod: Signal<SelectListItem | undefined>;

  addQuantityFromItem(item: ShoppingCartItem): Promise<void> {
    return this.tryChange(() => this.foodCart.change(item, 1));
  }

  /** Removes one unit of a product. Before the last unit is removed, the customer has to confirm. */
  removeQuantityFromItem(item: ShoppingCartItem): Promise<void> {
    return item.Quantity > 1 ? this.tryChange(() => this.foodCart.change(item, -1)) : this.delete(item);
  }

  async delete(item: ShoppingCartItem): Promise<void> {
    if (await this.confirmRemoval()) await this.tryChange(() => this.foodCart.remove(item));
  }

  private tryChange(change: () => Promise<void>): Promise<void> {
    return change().catch((failure: unknown) => this.common.showFailure(failure));
  }

  /** Lets the customer choose a coupon, and writes it into the cart's `DiscountBox` without applying it. */
  async selectCoupons(): Promise<void> {
    const { DiscountBox, VendorId } = this.cart()!;
    const deliveryMethodId = this.deliveryMethod()?.Value;
    const coupon = await this.popups.chooseCoupon({ deliveryMethodId, vendorId: VendorId });
    if (coupon && DiscountBox) Object.assign(DiscountBox, { CurrentCode: coupon.Couponcode, Id: coupon.CouponId });
  }
}
