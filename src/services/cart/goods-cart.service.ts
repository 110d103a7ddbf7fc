/*
 * Adds one unit of a product to the goods cart, with or without chosen options. Both ways send
 * their request through `cart.change()`, which also loads the cart again, and both signal failure
 * by throwing. `add()` turns a throw into a message and false, so its callers need no error
 * handling for a refused product.
 */
import { Service, inject } from '@angular/core';
import { tap } from 'rxjs';
import type { AddToCartRequest } from '../../records/food-order.ts';
import type { GoodsOptionChoice } from '../../records/shop.ts';
import { Attempt } from '../../utility/messages/messages.ts';
import { CartService } from './cart-service.ts';
import { Carts } from './carts.ts';

@Service()
export class GoodsCartService extends CartService {
  private readonly attempt = new Attempt();
  readonly cart = inject(Carts).goods;

  /**
   * Creates the request for a change. If the server asks whether to clear the cart, the change counts as refused,
   * because this cart is never cleared for a new product.
   */
  protected createRequest(body: AddToCartRequest, customerId: number) {
    return this.orderService.updateCartItem(body, customerId).pipe(
      tap(({ ClearCartErrorMessage: reason }) => {
        // Throwing inside `tap` makes the observable fail with the server's text instead of
        // emitting the reply.
        if (reason) throw reason;
      }),
    );
  }

  add(productId: number, choices?: readonly GoodsOptionChoice[]): Promise<boolean> {
    const { common } = this;
    return this.attempt.run(async () => {
      try {
        // An empty array still takes the path with choices; only a missing argument takes the
        // other one.
        await (choices ? this.addWithChoices(productId, choices) : this.addWithoutChoices(productId));
        common.showSuccessToast(common.getLanguageResoureString('app.ecomerce.addtocart'));
        return true;
      } catch (failure) {
        common.showFailure(failure, { firstListNames: ['Product', 'VendorExistError'] });
        return false;
      }
    });
  }

  private async addWithChoices(productId: number, choices: readonly GoodsOptionChoice[]): Promise<void> {
    const request = this.orderService.addtocartDetails(productId, 1, choices);
    // A reply with an empty `r` counts as failed, even though the request itself succeeded.
    if (!(await this.cart.change(() => this.common.ask(request))).r) throw undefined;
  }

  private async addWithoutChoices(ProductId: number): Promise<void> {
    const existingLine = this.linesOf(ProductId).at(-1);
    const { shoppingCart } = await this.cart.change(() =>
      this.common.ask(this.createChangeRequest(ProductId, 1, { line: existingLine })),
    );
    const [line] = shoppingCart;
    // An empty `shoppingCart` is no failure here: the lines then wait for the reload that
    // `change()` has started.
    if (line) this.updateLine({ Id: line.shoppingCartItemId, ProductId }, 1);
  }
}
