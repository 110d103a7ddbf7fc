import { Service, inject } from '@angular/core';
import { map } from 'rxjs';
import { ApiResultStatus } from '../../common/enums.ts';
import type { AddToCartRequest, ProductAttributeSelection } from '../../records/food-order.ts';
import type { ProductOverview } from '../../records/storefront.ts';
import { isRefusal, listed, sentences } from '../../utility/asking/failures.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { CartService } from './cart-service.ts';
import { Carts } from './carts.ts';

/** Whether an addition went in, or what to ask before another vendor's products leave the cart for it. */
export interface Addition {
  isIn: boolean;
  question?: string;
}

type Selection = readonly ProductAttributeSelection[];

/** Some vendors answer with a failure when the cart holds another one's products. Its list has two names. */
const questionIn = (failure: unknown) =>
  sentences(['VendorExistError', 'Vendor exist error'].flatMap((name) => listed(failure, name)));

/** What can be done about a refusal matters more than the reason beside it. */
const questionFirst = <Reply extends object>(question: keyof Reply) =>
  map((reply: Reply): Reply => (reply?.[question] ? { ...reply, e: null, ErrorMessage: null } : reply));

/** Changes the food cart, which holds one vendor's products, and tells the customer. */
@Service()
export class FoodCartService extends CartService {
  readonly cart = inject(Carts).food;
  private readonly dialogs = inject(Dialogs);

  protected send(request: AddToCartRequest, customerId: number) {
    return this.orderService.foodDeliveryAddToCartProduct(request, customerId);
  }

  /** One more unit. With `clearing` the cart's other products go first. */
  async add(ProductId: number, clearing = false): Promise<Addition> {
    const { cart, common } = this;
    try {
      const line = this.linesOf(ProductId).at(-1);
      const request = this.step(ProductId, 1, { ClearCart: clearing, line }).pipe(
        questionFirst('ClearCartErrorMessage'),
      );
      const { ClearCartErrorMessage: question, shoppingCart } = await cart.change(() => common.ask(request));
      if (question) return { isIn: false, question };
      const [added] = shoppingCart;
      if (!added) throw undefined;
      this.put({ Id: added.shoppingCartItemId, ProductId }, 1);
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
  async addWithAttributes(ProductId: number, selection: Selection): Promise<Addition> {
    const { cart, common, orderService } = this;
    try {
      const request = orderService.foodDeliveryAddToCartProductWithAttributes(ProductId, 1, [...selection]);
      const { g, h, r } = await cart.change(() => common.ask(request.pipe(questionFirst('h'))));
      if (!r && h) return { isIn: false, question: h };
      if (!r) throw undefined;
      common.showSuccessToast(r);
      const line = common.open(g);
      if (!line) return { isIn: false };
      this.put({ Id: line.shoppingCartItemId, ProductId }, 1);
      if (line.ShowMinimumOrderNotAcceptMessage) common.showWarningToast(line.MinimumOrderNotAcceptMessage);
      return { isIn: true };
    } catch (failure) {
      const question = questionIn(failure);
      if (!question) common.showFailure(failure);
      return { isIn: false, question };
    }
  }

  /** The vendor takes no orders now. Some lists leave out its own words for that. */
  refuseWhileClosed({ VendorClosedMessage }: ProductOverview, message: string): void {
    this.common.showErrorToast(message || VendorClosedMessage || 'This shop is closed right now.');
  }

  /** What is asked about another vendor's products belongs to the page of the tap. Whoever has left that reads this instead. */
  sayNotAdded(): void {
    this.common.showWarningToast(this.common.getLanguageResoureString('app.cart.notadded'));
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
        { text: text(keepKey), role: 'cancel' },
        { text: text('common.clearCart'), role: 'clear' },
      ],
    });
  }

  async clear(): Promise<void> {
    const isEmptied = (status: number) => status === ApiResultStatus.Success;
    await this.cart.change(() => this.common.askByStatus(this.orderService.clearCart(), isEmptied));
    this.cart.lines.set([]);
  }

  /** Adds in place of what is in the cart. It runs on when the customer has left: an empty cart alone is no use. */
  async replaceBy(add: () => Promise<Addition>): Promise<void> {
    try {
      await this.clear();
      const { question } = await add();
      this.common.showErrorToast(question ?? '');
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }
}
