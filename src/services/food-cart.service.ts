import { Service, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { ApiReply } from '../records/envelope.ts';
import type { AddToCartResult, ProductAttributeSelection } from '../records/food-order.ts';
import type { ProductOverview } from '../records/storefront.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/dialogs.ts';
import { ApiResultStatus } from '../utility/enums.ts';
import { listed, sentences } from '../utility/failures.ts';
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

/** Some vendors answer with a failure when the cart holds another one's products. */
const questionIn = (failure: unknown) => sentences(listed(failure, 'VendorExistError'));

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
    return firstValueFrom<AddToCartResult & ApiReply>(
      this.orderService.foodDeliveryAddToCartProduct(request, customerId),
    );
  }

  /** One more unit. With `clearing` the cart's other products go first. */
  async add(product: CartProduct, clearing = false): Promise<Addition> {
    const { common } = this;
    try {
      const { ClearCartErrorMessage, e, ErrorMessage, shoppingCart } = await this.change(product, 1, clearing);
      if (ClearCartErrorMessage) return { isIn: false, question: ClearCartErrorMessage };
      const line = shoppingCart?.[0];
      const refusal = ErrorMessage || e || (line ? '' : common.failureText(undefined));
      if (refusal || !line) {
        common.showErrorToast(refusal);
        return { isIn: false };
      }
      product.shoppingCartItemId = line.shoppingCartItemId;
      product.CartQuantity = clearing ? 1 : product.CartQuantity + 1;
      this.announce();
      common.showSuccessToast(common.getLanguageResoureString('app.product.addtocart.success'));
      return { isIn: true };
    } catch (failure) {
      const question = questionIn(failure);
      if (question) return { isIn: false, question };
      if (listed(failure, 'Product').length) common.showFailure(failure, { first: ['Product'] });
      else common.showWarningToast(common.failureText(failure));
      return { isIn: false };
    }
  }

  /** One more unit with what the customer has chosen of its attributes. */
  async addWithAttributes(product: ProductOverview, selection: Selection): Promise<Addition> {
    const { common, orderService } = this;
    try {
      const { e, g, h, r } = await firstValueFrom(
        orderService.foodDeliveryAddToCartProductWithAttributes(product.Id, 1, [...selection]),
      );
      if (e || !r) {
        common.showErrorToast(e || (h ? '' : common.failureText(undefined)));
        return { isIn: false, question: (!e && h) || undefined };
      }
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
      const { e, ErrorMessage, shoppingCart } = await this.change(product, -1);
      const [line] = shoppingCart ?? [];
      const refusal = ErrorMessage || e;
      if (refusal) return refusal;
      if (line?.ProductId === product.Id) product.shoppingCartItemId = line.shoppingCartItemId;
      product.CartQuantity -= 1;
      this.values.count = Math.max(0, this.values.count - 1);
      this.events.reloadedCartcount.next(true);
      return undefined;
    });
  }

  /** The product's line leaves the cart. */
  async remove(product: CartProduct): Promise<void> {
    await this.attempt(async () => {
      const { e } = await firstValueFrom(this.orderService.removeItemFromCart(product.shoppingCartItemId));
      if (e) return e;
      product.CartQuantity = 0;
      this.common.showSuccessToast(this.common.getLanguageResoureString('app.ecommerce.removeitemfromcart'));
      this.announce();
      this.events.setReloadPageStatusEventData(true);
      return undefined;
    });
  }

  /** Shows the reason that the change gives or fails with. */
  private async attempt(change: () => Promise<string | undefined>): Promise<void> {
    const reason = await change().catch((failure: unknown) => this.common.failureText(failure));
    if (reason) this.common.showWarningToast(reason);
  }

  /** Asks whether another vendor's products may leave the cart. */
  async mayClear(question: string, keepKey: string): Promise<boolean> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const role = await this.dialogs.ask({
      header: text('common.warning'),
      message: question,
      cssClass: 'question',
      backdropDismiss: false,
      buttons: [
        { text: text('common.clearCart'), role: 'clear' },
        { text: text(keepKey), role: 'cancel' },
      ],
    });
    return role === 'clear';
  }

  /** Empties the cart for a product. */
  async clear(product: ProductOverview): Promise<boolean> {
    try {
      const { e, Status } = await firstValueFrom(this.orderService.clearCart());
      const isCleared = !e && Status === ApiResultStatus.Success;
      if (isCleared) product.CartQuantity = 0;
      this.common.showErrorToast(e ?? '');
      return isCleared;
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
