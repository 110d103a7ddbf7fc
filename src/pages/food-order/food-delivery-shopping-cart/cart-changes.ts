import { inject, type Signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Popups } from '../../../components/popups/popups.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { ShoppingCartItem } from '../../../records/food-order.ts';
import { FoodCartService } from '../../../services/cart/food-cart.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { removalQuestion } from '../../../utility/messages/removal-question.ts';

/** What can be done to a cart's lines, coupon and gift cards. The page has no controls for it yet. */
export abstract class CartChanges {
  protected readonly common = inject(CommonUtility);
  protected readonly foodCart = inject(FoodCartService);
  private readonly mayRemove = removalQuestion();
  protected readonly navigation = inject(NavController);
  protected readonly orderService = inject(OrderService);
  protected readonly popups = inject(Popups);
  protected readonly values = inject(AppVariables);

  protected readonly cart = this.foodCart.cart.content;
  protected abstract readonly deliveryMethod: Signal<SelectListItem | undefined>;

  addQuantityFromItem(line: ShoppingCartItem): Promise<void> {
    return this.attempt(() => this.foodCart.change(line, 1));
  }

  /** The last unit takes its line along, if the customer means it. */
  removeQuantityFromItem(line: ShoppingCartItem): Promise<void> {
    return line.Quantity > 1 ? this.attempt(() => this.foodCart.change(line, -1)) : this.delete(line);
  }

  async delete(line: ShoppingCartItem): Promise<void> {
    if (await this.mayRemove()) await this.attempt(() => this.foodCart.remove(line));
  }

  private attempt(change: () => Promise<void>): Promise<void> {
    return change().catch((failure: unknown) => this.common.showFailure(failure));
  }

  /** Notes a coupon for the checkout. */
  async selectCoupons(): Promise<void> {
    const { DiscountBox, VendorId } = this.cart()!;
    const deliveryMethodId = this.deliveryMethod()?.Value;
    const coupon = await this.popups.chooseCoupon({ deliveryMethodId, vendorId: VendorId });
    if (coupon && DiscountBox) Object.assign(DiscountBox, { CurrentCode: coupon.Couponcode, Id: coupon.CouponId });
  }

  async submitGiftCardCoupon(CouponCode: string): Promise<void> {
    if (!CouponCode) return;
    const body = { discountInfoModel: { CouponCode, CustomerId: this.values.customerId } };
    const request = this.orderService.applyGiftCard(body);
    await this.foodCart.cart.change(() => this.common.ask(request)).catch(() => undefined);
  }
}
