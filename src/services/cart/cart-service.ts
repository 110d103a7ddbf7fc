import { computed, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { AddToCartRequest, AddToCartResult } from '../../records/food-order.ts';
import { OrderService } from '../server/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { counted } from '../../utility/texts/counted.ts';
import { withoutMarkup } from '../../utility/texts/without-markup.ts';
import { unitsOf, type Cart, type CartLine } from './carts.ts';

/** What a cart holds of a product, and how units come into it and leave it. What goes wrong is thrown. */
export abstract class CartService {
  protected readonly common = inject(CommonUtility);
  protected readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  abstract readonly cart: Cart;
  protected abstract send(request: AddToCartRequest, customerId: number): Observable<AddToCartResult>;

  private readonly ofProducts = computed(() => Map.groupBy(this.cart.lines(), ({ ProductId }) => ProductId));

  /** One for each variant. The newest stands last. */
  protected linesOf(productId: number): readonly CartLine[] {
    return this.ofProducts().get(productId) ?? [];
  }

  quantityOf(productId: number): number {
    return unitsOf(this.linesOf(productId));
  }

  /** One unit more or less. `line` says of which variant; with `ClearCart` everything else goes first. */
  protected step(
    productId: number,
    quantity: 1 | -1,
    { ClearCart = false, line }: { ClearCart?: boolean; line?: CartLine } = {},
  ): Observable<AddToCartResult> {
    const customerId = Number(this.values.customerId);
    const request = {
      productId: Number(productId),
      shoppingCartTypeId: 1,
      quantity,
      customerId,
      forceredirection: false,
      DeleteQuantityFlag: quantity < 0,
      ClearCart,
      ShoppingCartItemId: line?.Id ?? 0,
    } as const;
    return this.send(request, customerId);
  }

  /** A line that has changed becomes the newest. */
  protected put(line: Pick<CartLine, 'Id' | 'ProductId'>, units: number): void {
    this.cart.lines.update((lines) => {
      const before = lines.find(({ Id }) => Id === line.Id) ?? { AttributeInfo: null, Quantity: 0, ...line };
      const after = { ...before, Quantity: before.Quantity + units };
      return [...lines.filter((one) => one !== before), after].filter(({ Quantity }) => Quantity > 0);
    });
  }

  async change(line: CartLine, units: 1 | -1): Promise<void> {
    await this.cart.change(() => this.common.ask(this.step(line.ProductId, units, { line })));
    this.put(line, units);
  }

  async remove(line: CartLine): Promise<void> {
    await this.cart.change(() => this.common.ask(this.orderService.removeItemFromCart(line.Id)));
    this.put(line, -line.Quantity);
  }

  /** One unit less of a product, for whoever doesn't see its variants: the newest one goes. What is left is told each time. */
  async takeAway(productId: number): Promise<void> {
    const { common } = this;
    const lines = this.linesOf(productId);
    const line = lines.at(-1);
    if (!line) return;
    await (line.Quantity === 1 ? this.remove(line) : this.change(line, -1));
    const variant = lines.length > 1 && withoutMarkup(line.AttributeInfo);
    const left = this.quantityOf(productId);
    const text = (key: string) => common.getLanguageResoureString(key);
    if (variant) common.showSuccessToast(text('app.cart.variantremoved').replace('{0}', () => variant));
    else if (left) common.showSuccessToast(counted(text('app.cart.oneless'), left));
    else common.showSuccessToast(text('app.ecommerce.removeitemfromcart'));
  }
}
