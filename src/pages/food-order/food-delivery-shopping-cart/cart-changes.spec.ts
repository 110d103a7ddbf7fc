import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ShoppingCartItem } from '../../../records/food-order.ts';
import { FoodCartService } from '../../../services/food-cart.service.ts';
import { Dialogs } from '../../../utility/dialogs.ts';
import { CartChanges } from './cart-changes.ts';

const done: string[] = [];
const note =
  <T>(name: string, answer?: T) =>
  async (product: object) => {
    done.push(`${name} ${JSON.stringify(product)}`);
    return answer;
  };

class Cart extends CartChanges {
  protected readonly cart = signal(undefined);
  protected readonly deliveryMethod = signal(undefined);
  protected async getMyCartList(): Promise<void> {
    done.push('load');
  }
  protected handelCartData(): void {}
}

const line = (Quantity: number) => ({ Id: 7, ProductId: 42, Quantity }) as ShoppingCartItem;
const product = (units: number) => `{"Id":42,"CartQuantity":${units},"shoppingCartItemId":7}`;

it.each<[what: string, run: (cart: Cart) => Promise<void>, answer: string, expected: string[]]>([
  ['one more', (cart) => cart.addQuantityFromItem(line(1)), '', [`add ${product(1)}`, 'load']],
  ['one less', (cart) => cart.removeQuantityFromItem(line(2)), '', [`take ${product(2)}`, 'load']],
  ['the last one', (cart) => cart.removeQuantityFromItem(line(1)), 'delete', [`remove ${product(1)}`, 'load']],
  ['the last one, but no', (cart) => cart.removeQuantityFromItem(line(1)), 'cancel', []],
])('%s', async (_what, run, answer, expected) => {
  done.length = 0;
  const foodCart = { add: note('add', { isIn: true }), takeAway: note('take'), remove: note('remove') };
  TestBed.configureTestingModule({
    providers: [
      { provide: FoodCartService, useValue: foodCart },
      { provide: Dialogs, useValue: { ask: async () => answer } },
    ],
  });
  await run(TestBed.runInInjectionContext(() => new Cart()));
  expect(done).toEqual(expected);
});
