import { Service, inject } from '@angular/core';
import { map } from 'rxjs';
import { ApiResultStatus } from '../../common/enums.ts';
import type { AddToCartRequest, ProductAttributeSelection } from '../../records/food-order.ts';
import type { ProductOverview } from '../../records/storefront.ts';
import { isRefusal, listedTexts, joinSentences } from '../../utility/asking/failures.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { CartService } from './cart-service.ts';
import { Carts } from './carts.ts';

/**
 * Whether a product was added. If the cart contains another vendor's products, `question` asks whether to remove them
 * first.
 */
export interface AddResult {
  isAdded: boolean;
  question?: string;
}

type AttributeSelections = readonly ProductAttributeSelection[];

/**
 * Returns the server's question whether to clear the cart, or an empty text if there is none. Some servers send this
 * question as an error.
 */
const findClearingQuestion = (failure: unknown) =>
  joinSentences(['VendorExistError', 'Vendor exist error'].flatMap((name) => listedTexts(failure, name)));

/**
 * Removes the error texts from a reply that also contains a question. Otherwise the reply would count as failed, and
 * the customer could not answer the question.
 */
const preferQuestion = <Reply extends object>(questionField: keyof Reply) =>
  map((reply: Reply): Reply => (reply?.[questionField] ? { ...reply, e: null, ErrorMessage: null } : reply));

/** The food cart can contain products of only one vendor at a time. */
@Service()
export class FoodCartService extends CartService {
  readonly cart = inject(Carts).food;
  private readonly dialogs = inject(Dialogs);

  protected createRequest(body: AddToCartRequest, customerId: number) {
    return this.orderService.foodDeliveryAddToCartProduct(body, customerId);
  }

  async add(ProductId: number, clearFirst = false): Promise<AddResult> {
    const { cart, common } = this;
    try {
      const line = this.linesOf(ProductId).at(-1);
      const request = this.createChangeRequest(ProductId, 1, { ClearCart: clearFirst, line }).pipe(
        preferQuestion('ClearCartErrorMessage'),
      );
      const { ClearCartErrorMessage: question, shoppingCart } = await cart.change(() => common.ask(request));
      if (question) return { isAdded: false, question };
      const [addedLine] = shoppingCart;
      if (!addedLine) throw undefined;
      this.updateLine({ Id: addedLine.shoppingCartItemId, ProductId }, 1);
      common.showSuccessToast(common.getLanguageResoureString('app.product.addtocart.success'));
      return { isAdded: true };
    } catch (failure) {
      const question = findClearingQuestion(failure);
      if (question) return { isAdded: false, question };
      const isRefused = isRefusal(failure) || listedTexts(failure, 'Product').length > 0;
      if (isRefused) common.showFailure(failure, { firstListNames: ['Product'] });
      else common.showWarningToast(common.failureText(failure));
      return { isAdded: false };
    }
  }

  async addWithAttributes(ProductId: number, selections: AttributeSelections): Promise<AddResult> {
    const { cart, common, orderService } = this;
    try {
      const request = orderService.foodDeliveryAddToCartProductWithAttributes(ProductId, 1, [...selections]);
      const { g, h, r } = await cart.change(() => common.ask(request.pipe(preferQuestion('h'))));
      if (!r && h) return { isAdded: false, question: h };
      if (!r) throw undefined;
      common.showSuccessToast(r);
      const addedLine = common.readField(g);
      if (!addedLine) return { isAdded: false };
      this.updateLine({ Id: addedLine.shoppingCartItemId, ProductId }, 1);
      if (addedLine.ShowMinimumOrderNotAcceptMessage) common.showWarningToast(addedLine.MinimumOrderNotAcceptMessage);
      return { isAdded: true };
    } catch (failure) {
      const question = findClearingQuestion(failure);
      if (!question) common.showFailure(failure);
      return { isAdded: false, question };
    }
  }

  showVendorClosed({ VendorClosedMessage }: ProductOverview, message: string): void {
    this.common.showErrorToast(message || VendorClosedMessage || 'This shop is closed right now.');
  }

  /** Call this when the server has asked about clearing the cart, but the customer has already left the page. */
  showNotAdded(): void {
    this.common.showWarningToast(this.common.getLanguageResoureString('app.cart.notadded'));
  }

  /**
   * Asks whether to remove another vendor's products from the cart. `keepLabel` is the label key of the button that
   * keeps them.
   */
  async confirmClearing(question: string, keepLabel: string): Promise<boolean> {
    return (await this.askAboutClearing(question, keepLabel)) === 'clear';
  }

  /**
   * Asks like `confirmClearing()`, but returns which button was pressed: "clear" or "cancel". Any other result means
   * that the question was closed without a button, for example when the customer went back.
   */
  askAboutClearing(question: string, keepLabel: string): Promise<string | undefined> {
    const findLabel = (key: string) => this.common.getLanguageResoureString(key);
    return this.dialogs.ask({
      header: findLabel('common.warning'),
      message: question,
      cssClass: 'question',
      backdropDismiss: false,
      buttons: [
        { text: findLabel(keepLabel), role: 'cancel' },
        { text: findLabel('common.clearCart'), role: 'clear' },
      ],
    });
  }

  async clear(): Promise<void> {
    const isEmptied = (status: number) => status === ApiResultStatus.Success;
    await this.cart.change(() => this.common.askByStatus(this.orderService.clearCart(), isEmptied));
    this.cart.lines.set([]);
  }

  /**
   * Removes everything from the cart, then adds a product. If the customer leaves the page in between, the product is
   * added nevertheless, because the cart would be empty otherwise.
   */
  async clearAndAdd(add: () => Promise<AddResult>): Promise<void> {
    try {
      await this.clear();
      const { question } = await add();
      this.common.showErrorToast(question ?? '');
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }
}
