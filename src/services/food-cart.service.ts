import { Service, inject } from '@angular/core';
import { map } from 'rxjs';
import type { ProductAttributeSelection } from '../records/food-order.ts';
import type { ProductOverview } from '../records/storefront.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/dialogs.ts';
import { ApiResultStatus } from '../utility/enums.ts';
import { isRefusal, listed, sentences } from '../utility/failures.ts';
import { CartCount } from './cart-count.service.ts';
import { EventsService } from './events.service.ts';
import { OrderService } from './order.service.ts';

/** Whether an addition went in, or what to ask before another vendor's products leave the cart for it. */
export interface Addition {
  isIn: boolean;
  question?: string;
}

/** What a change needs of a product, and brings up to date. */
export type CartProduct = Pick<ProductOverview, 'Id' | 'CartQuantity' | 'shoppingCartItemId'>;

type Selection = readonly ProductAttributeSelection[];

/** Some vendors answer with a failure when the cart holds another one's products. Its list has two names. */
const questionIn = (failure: unknown) =>
  sentences(['VendorExistError', 'Vendor exist error'].flatMap((name) => listed(failure, name)));

/** What can be done about a refusal matters more than the reason beside it. */
const questionFirst = <Reply extends object>(question: keyof Reply) =>
  map((reply: Reply): Reply => (reply?.[question] ? { ...reply, e: null, ErrorMessage: null } : reply));

/** Changes the food cart for a product, and keeps product, cart badge and customer up to date. */
@Service()
export class FoodCartService {
  private readonly cartCount = inject(CartCount);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  private change(product: CartProduct, quantity: 1 | -1, ClearCart = false) {
    const customerId = Number(this.values.customerId);
    const request = {
      productId: Number(product.Id),
      shoppingCartTypeId: 1,
      quantity,
      customerId,
      forceredirection: false,
      DeleteQuantityFlag: quantity < 0,
      ClearCart,
      ShoppingCartItemId: product.shoppingCartItemId,
    } as const;
    return this.orderService.foodDeliveryAddToCartProduct(request, customerId);
  }

  /** One more unit. With `clearing` the cart's other products go first. */
  async add(product: CartProduct, clearing = false): Promise<Addition> {
    const { common } = this;
    try {
      const { ClearCartErrorMessage: cartQuestion, shoppingCart } = await common.ask(
        this.change(product, 1, clearing).pipe(questionFirst('ClearCartErrorMessage')),
      );
      if (cartQuestion) return { isIn: false, question: cartQuestion };
      const [line] = shoppingCart;
      if (!line) throw undefined;
      product.shoppingCartItemId = line.shoppingCartItemId;
      product.CartQuantity = clearing ? 1 : product.CartQuantity + 1;
      this.announce();
      common.showSuccessToast(common.getLanguageResoureString('app.product.addtocart.success'));
      return { isIn: true };
    } catch (failure) {
      const question = questionIn(failure);
      if (question) return { isIn: false, question };
      const isRefused = isRefusal(failure) || listed(failure, 'Product').length > 0;
      if (isRefused) common.showFailure(failure, { first: ['Product'] });
      else common.showWarningToast(common.failureText(failure));
      return { isIn: false };
    }
  }

  /** One more unit with what the customer has chosen of its attributes. */
  async addWithAttributes(product: ProductOverview, selection: Selection): Promise<Addition> {
    const { common, orderService } = this;
    try {
      const request = orderService.foodDeliveryAddToCartProductWithAttributes(product.Id, 1, [...selection]);
      const { g, h, r } = await common.ask(request.pipe(questionFirst('h')));
      if (!r && h) return { isIn: false, question: h };
      if (!r) throw undefined;
      common.showSuccessToast(r);
      const line = common.open(g);
      if (line) {
        product.CartQuantity += 1;
        product.shoppingCartItemId = line.shoppingCartItemId;
        if (line.ShowMinimumOrderNotAcceptMessage) common.showWarningToast(line.MinimumOrderNotAcceptMessage);
      }
      this.announce();
      return { isIn: !!line };
    } catch (failure) {
      const question = questionIn(failure);
      if (!question) common.showFailure(failure);
      return { isIn: false, question };
    }
  }

  /** One unit less of a product that keeps others in the cart. */
  async takeAway(product: CartProduct): Promise<void> {
    await this.attempt(async () => {
      const [line] = (await this.common.ask(this.change(product, -1))).shoppingCart;
      if (line?.ProductId === product.Id) product.shoppingCartItemId = line.shoppingCartItemId;
      product.CartQuantity -= 1;
      this.values.count = Math.max(0, this.values.count - 1);
      this.events.reloadedCartcount.next(true);
    });
  }

  /** The product's line leaves the cart. */
  async remove(product: CartProduct): Promise<void> {
    await this.attempt(async () => {
      await this.common.ask(this.orderService.removeItemFromCart(product.shoppingCartItemId));
      product.CartQuantity = 0;
      this.common.showSuccessToast(this.common.getLanguageResoureString('app.ecommerce.removeitemfromcart'));
      this.announce();
      this.events.setReloadPageStatusEventData(true);
    });
  }

  private attempt(change: () => Promise<void>): Promise<void> {
    return change().catch((failure: unknown) => this.common.showWarningToast(this.common.failureText(failure)));
  }

  /** The vendor takes no orders now. Some lists leave out its own words for that. */
  refuseWhileClosed({ VendorClosedMessage }: ProductOverview, message: string): void {
    this.common.showErrorToast(message || VendorClosedMessage || 'This shop is closed right now.');
  }

  /** Asks whether another vendor's products may leave the cart. */
  async mayClear(question: string, keepKey: string): Promise<boolean> {
    return (await this.askToClear(question, keepKey)) === 'clear';
  }

  /** The same where both buttons lead on: "clear", "cancel", or something else after a step back. */
  askToClear(question: string, keepKey: string): Promise<string | undefined> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    return this.dialogs.ask({
      header: text('common.warning'),
      message: question,
      cssClass: 'question',
      backdropDismiss: false,
      buttons: [
        { text: text('common.clearCart'), role: 'clear' },
        { text: text(keepKey), role: 'cancel' },
      ],
    });
  }

  /** Empties the cart for a product. */
  async clear(product: ProductOverview): Promise<boolean> {
    try {
      const { Status } = await this.common.ask(this.orderService.clearCart());
      if (Status !== ApiResultStatus.Success) throw undefined;
      product.CartQuantity = 0;
      return true;
    } catch (failure) {
      this.common.showFailure(failure);
      return false;
    }
  }

  /** Adds what the cart was cleared for. The lists load again, come of it what may: their products have left the cart. */
  async addToCleared(product: ProductOverview, add: () => Promise<Addition>): Promise<void> {
    const { isIn, question } = await add();
    this.common.showErrorToast(question ?? '');
    if (isIn) this.events.refreshProduct.next(product);
    this.events.reloadedhomepageProduct.next(true);
  }

  private announce(): void {
    this.getCartListCount();
    this.events.reloadedCartcount.next(true);
  }

  getCartListCount(): void {
    this.cartCount.refresh();
  }
}
