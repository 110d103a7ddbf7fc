import { inject, type Signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Popups } from '../../../components/popups.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import type { CartReply, ShoppingCartItem, ShoppingCartModel } from '../../../records/food-order.ts';
import { EventsService } from '../../../services/events.service.ts';
import { FoodCartService, type CartProduct } from '../../../services/food-cart.service.ts';
import { OrderService } from '../../../services/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { removalQuestion } from '../../../utility/removal-question.ts';

const productOf = ({ Id, ProductId, Quantity }: ShoppingCartItem): CartProduct => ({
  Id: ProductId,
  CartQuantity: Quantity,
  shoppingCartItemId: Id,
});

/** What can be done to a cart's lines, coupon and gift cards. The page has no controls for it yet. */
export abstract class CartChanges {
  protected readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  protected readonly foodCart = inject(FoodCartService);
  private readonly mayRemove = removalQuestion();
  protected readonly navigation = inject(NavController);
  protected readonly orderService = inject(OrderService);
  protected readonly popups = inject(Popups);
  protected readonly values = inject(AppVariables);

  protected abstract readonly cart: Signal<ShoppingCartModel | undefined>;
  protected abstract readonly deliveryMethod: Signal<SelectListItem | undefined>;
  protected abstract getMyCartList(): Promise<void>;
  protected abstract handelCartData(reply: CartReply): void;

  addQuantityFromItem(line: ShoppingCartItem): Promise<void> {
    return this.change(async () => {
      const product = productOf(line);
      const { question } = await this.foodCart.add(product);
      if (question && (await this.foodCart.mayClear(question, 'common.no'))) await this.foodCart.add(product, true);
    });
  }

  /** The last unit takes its line along, if the customer means it. */
  removeQuantityFromItem(line: ShoppingCartItem): Promise<void> {
    return line.Quantity > 1 ? this.change(() => this.foodCart.takeAway(productOf(line))) : this.delete(line);
  }

  async delete(line: ShoppingCartItem): Promise<void> {
    if (await this.mayRemove()) await this.change(() => this.foodCart.remove(productOf(line)));
  }

  /** The lists of other pages follow, and so does this one. */
  private async change(run: () => Promise<void>): Promise<void> {
    await run();
    this.events.setReloadPageStatusEventData(true);
    this.events.reloadedhomepageProduct.next(true);
    await this.getMyCartList();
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
    const reply = await this.common.ask(this.orderService.applyGiftCard(body)).catch(() => undefined);
    if (reply?.shoppingCartModel.length) this.handelCartData(reply);
  }
}
