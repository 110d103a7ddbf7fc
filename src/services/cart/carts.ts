import { Service, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import type { Observable } from 'rxjs';
import type { CartReply, ShoppingCartItem, ShoppingCartModel } from '../../records/food-order.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { CatalogueApi } from '../server/catalogue-api.ts';

/** What cards and buttons need to know of a line. */
export type CartLine = Pick<ShoppingCartItem, 'AttributeInfo' | 'Id' | 'ProductId' | 'Quantity'>;

export type CartName = 'food' | 'goods';

export const unitsOf = (lines: readonly CartLine[]) => lines.reduce((sum, { Quantity }) => sum + Quantity, 0);

/** One of the customer's carts. Whoever shows what is in it reads it here, and whoever changes it does so in `change`. */
export class Cart {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  /** Settles when everything has that was begun so far. */
  private changes = Promise.resolve();
  private reading?: Promise<void>;

  /** The next customer begins with none. */
  private readonly last = linkedSignal<number, ShoppingCartModel | undefined>({
    source: () => this.values.customerId,
    computation: () => undefined,
  });
  /** As the server had it last. */
  readonly content = this.last.asReadonly();
  /** With what a change is known to have done since. Its prices follow. */
  readonly lines = linkedSignal<readonly CartLine[]>(() => this.last()?.Items ?? []);
  readonly count = computed(() => unitsOf(this.lines()));

  constructor(
    readonly path: string,
    private readonly request: () => Observable<CartReply>,
  ) {}

  /** Asks for something that changes the cart. It is read again whatever comes of that: an answer may have been lost. */
  async change<Reply>(ask: () => Promise<Reply>): Promise<Reply> {
    const answer = ask();
    this.changes = Promise.allSettled([this.changes, answer]).then(() => undefined);
    try {
      return await answer;
    } finally {
      void this.refresh();
    }
  }

  /** One reading serves all who ask meanwhile. */
  read(): Promise<void> {
    return (this.reading ??= this.load().finally(() => (this.reading = undefined)));
  }

  /** The last content stays when the new one doesn't come. */
  refresh(): Promise<void> {
    return this.read().catch(() => undefined);
  }

  /** Only an answer counts that is younger than every change. */
  private async load(): Promise<void> {
    const { changes } = this;
    const { customerId } = this.values;
    if (!customerId) return;
    await changes;
    const [answer] = await Promise.allSettled([this.common.ask(this.request())]);
    if (changes !== this.changes || customerId !== this.values.customerId) return this.load();
    if (answer.status === 'rejected') throw answer.reason;
    this.last.set(answer.value.shoppingCartModel[0]);
  }
}

/** What the customer has picked: dishes of one vendor, and goods of the general shop. */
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
    const look = () => document.hidden || this.refresh();
    document.addEventListener('visibilitychange', look); // another tab may have changed them
  }

  refresh(): void {
    void this.food.refresh();
    void this.goods.refresh();
  }

  /** The cart that a button leads to, and whose units it counts: its own, unless only the other one has any. */
  behind(name: CartName): Cart {
    const [own, other] = name === 'food' ? [this.food, this.goods] : [this.goods, this.food];
    return own.count() || !other.count() ? own : other;
  }
}
