import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { AddToCartRequest, AddToCartResult } from '../../records/food-order.ts';
import { OrderService } from '../server/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { withCount } from '../../utility/texts/with-count.ts';
import { withoutMarkup } from '../../utility/texts/without-markup.ts';
import { countUnits, type Cart, type CartLine } from './carts.ts';

/**
 * The base class of the services that change the food cart and the goods cart. If a request fails, `change`, `remove`
 * and `removeOne` reject, and the caller has to show the reason.
 */
export abstract class CartService {
  protected readonly common = inject(CommonUtility);
  protected readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  abstract readonly cart: Cart;
  protected abstract createRequest(body: AddToCartRequest, customerId: number): Observable<AddToCartResult>;

  /** The cart's lines of a product: one for each variant that was chosen. */
  protected linesOf(productId: number): readonly CartLine[] {
    return this.cart.lines().filter(({ ProductId }) => ProductId === productId);
  }

  quantityOf(productId: number): number {
    return countUnits(this.linesOf(productId));
  }

  /**
   * Creates the request that adds or removes one unit. `line` is the cart line to change, if the product is already in
   * the cart. `ClearCart` empties the cart first.
   */
  protected createChangeRequest(
    productId: number,
    quantity: 1 | -1,
    { ClearCart = false, line }: { ClearCart?: boolean; line?: CartLine } = {},
  ): Observable<AddToCartResult> {
    const customerId = Number(this.values.customerId);
    const body = {
      productId: Number(productId),
      shoppingCartTypeId: 1,
      quantity,
      customerId,
      forceredirection: false,
      DeleteQuantityFlag: quantity < 0,
      ClearCart,
      ShoppingCartItemId: line?.Id ?? 0,
    } as const;
    return this.createRequest(body, customerId);
  }

  /**
   * Adds `units` to a line of the shown cart, without a request. A negative number removes units. The changed line
   * becomes the last one, from which `removeOne()` takes the next unit.
   */
  protected updateLine(line: Pick<CartLine, 'Id' | 'ProductId'>, units: number): void {
    this.cart.lines.update((lines) => {
      const oldLine = lines.find(({ Id }) => Id === line.Id) ?? { AttributeInfo: null, Quantity: 0, ...line };
      const newLine = { ...oldLine, Quantity: oldLine.Quantity + units };
      return [...lines.filter((one) => one !== oldLine), newLine].filter(({ Quantity }) => Quantity > 0);
    });
  }

  async change(line: CartLine, units: 1 | -1): Promise<void> {
    await this.cart.change(() => this.common.ask(this.createChangeRequest(line.ProductId, units, { line })));
    this.updateLine(line, units);
  }

  async remove(line: CartLine): Promise<void> {
    await this.cart.change(() => this.common.ask(this.orderService.removeItemFromCart(line.Id)));
    this.updateLine(line, -line.Quantity);
  }

  /**
   * Removes one unit of a product, on pages that don't show the product's variants. If the cart contains several
   * variants, the last line loses the unit, and the message names its variant.
   */
  async removeOne(productId: number): Promise<void> {
    const { common } = this;
    const lines = this.linesOf(productId);
    const line = lines.at(-1);
    if (!line) return;
    await (line.Quantity === 1 ? this.remove(line) : this.change(line, -1));
    const variant = lines.length > 1 && withoutMarkup(line.AttributeInfo);
    const remainingUnits = this.quantityOf(productId);
    const findLabel = (key: string) => common.getLanguageResoureString(key);
    if (variant) common.showSuccessToast(findLabel('app.cart.variantremoved').replace('{0}', () => variant));
    else if (remainingUnits) common.showSuccessToast(withCount(findLabel('app.cart.oneless'), remainingUnits));
    else common.showSuccessToast(findLabel('app.ecommerce.removeitemfromcart'));
  }
}
