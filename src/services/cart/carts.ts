import { Service, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import type { Observable } from 'rxjs';
import type { CartReply, ShoppingCartItem, ShoppingCartModel } from '../../records/food-order.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { CatalogueApi } from '../server/catalogue-api.ts';

export type CartLine = Pick<ShoppingCartItem, 'AttributeInfo' | 'Id' | 'ProductId' | 'Quantity'>;

export type CartName = 'food' | 'goods';

export const countUnits = (lines: readonly CartLine[]) => lines.reduce((sum, { Quantity }) => sum + Quantity, 0);

/** One of the customer's carts. Pages read its contents here, and send each change to the server with `change()`. */
export class Cart {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  /** Resolves when all changes that were sent so far have succeeded or failed. */
  private sentChanges = Promise.resolve();
  private currentLoad?: Promise<void>;

  /** The cart as it was loaded last. It becomes undefined when the customer signs out or another one signs in. */
  private readonly lastContent = linkedSignal<number, ShoppingCartModel | undefined>({
    source: () => this.values.customerId,
    computation: () => undefined,
  });
  readonly content = this.lastContent.asReadonly();
  /** The lines of `content`. After a change they are updated without waiting until the cart is loaded again. */
  readonly lines = linkedSignal<readonly CartLine[]>(() => this.lastContent()?.Items ?? []);
  readonly unitCount = computed(() => countUnits(this.lines()));

  constructor(
    readonly path: string,
    private readonly request: () => Observable<CartReply>,
  ) {}

  /**
   * Sends a change and then loads the cart again, even after a failure: if only the answer was lost, the server has
   * made the change.
   */
  async change<Reply>(sendChange: () => Promise<Reply>): Promise<Reply> {
    const answer = sendChange();
    this.sentChanges = Promise.allSettled([this.sentChanges, answer]).then(() => undefined);
    try {
      return await answer;
    } finally {
      void this.refresh();
    }
  }

  /** Loads the cart. Calls made while it is loading share the same request. */
  load(): Promise<void> {
    return (this.currentLoad ??= this.loadUntilUnchanged().finally(() => (this.currentLoad = undefined)));
  }

  /** Like `load()`, but ignores a failure and keeps the last content. */
  refresh(): Promise<void> {
    return this.load().catch(() => undefined);
  }

  /**
   * Loads the cart. If a change was sent or another customer signed in before the answer came, it loads the cart again.
   */
  private async loadUntilUnchanged(): Promise<void> {
    const { sentChanges } = this;
    const { customerId } = this.values;
    if (!customerId) return;
    await sentChanges;
    const [answer] = await Promise.allSettled([this.common.ask(this.request())]);
    if (sentChanges !== this.sentChanges || customerId !== this.values.customerId) return this.loadUntilUnchanged();
    if (answer.status === 'rejected') throw answer.reason;
    this.lastContent.set(answer.value.shoppingCartModel[0]);
  }
}

/** The customer's two carts: dishes of one food vendor, and goods of the general shop. */
@Service()
export class Carts {
  private readonly catalogue = inject(CatalogueApi);

  readonly food = new Cart('/food-delivery-shopping-cart', () => this.catalogue.getFoodDeliveryCartlist());
  readonly goods = new Cart('/shopping-cart', () => this.catalogue.getCartlist());

  constructor() {
    const values = inject(AppVariables);
    effect(() => {
      if (values.loginToken) untracked(() => this.refresh());
    });
    const refreshWhenVisible = () => document.hidden || this.refresh();
    document.addEventListener('visibilitychange', refreshWhenVisible); // the carts can change in another tab
  }

  refresh(): void {
    void this.food.refresh();
    void this.goods.refresh();
  }

  /** Returns the cart that a cart button opens: the one with this name, or the other one if only that has products. */
  cartToOpen(name: CartName): Cart {
    const [namedCart, otherCart] = name === 'food' ? [this.food, this.goods] : [this.goods, this.food];
    return namedCart.unitCount() || !otherCart.unitCount() ? namedCart : otherCart;
  }
}
