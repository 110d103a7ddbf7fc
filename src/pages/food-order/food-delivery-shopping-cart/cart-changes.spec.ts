import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ShoppingCartItem } from '../../../records/food-order.ts';
import { FoodCartService } from '../../../services/cart/food-cart.service.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { CartChanges } from './cart-changes.ts';

class Cart extends CartChanges {
  protected readonly deliveryMethod = signal(undefined);
}

const line = (Quantity: number) => ({ Id: 7, Quantity }) as ShoppingCartItem;

it.each<[what: string, run: (cart: Cart) => Promise<void>, answer: string, expected: unknown[]]>([
  ['one more', (cart) => cart.addQuantityFromItem(line(1)), '', [line(1), 1]],
  ['one less', (cart) => cart.removeQuantityFromItem(line(2)), '', [line(2), -1]],
  ['the last one', (cart) => cart.removeQuantityFromItem(line(1)), 'delete', [line(1)]],
  ['the last one, but no', (cart) => cart.removeQuantityFromItem(line(1)), 'cancel', []],
])('%s', async (_what, run, answer, expected) => {
  const calls: unknown[] = [];
  const recordCall = async (...values: unknown[]) => void calls.push(...values);
  TestBed.configureTestingModule({
    providers: [
      { provide: FoodCartService, useValue: { cart: {}, change: recordCall, remove: recordCall } },
      { provide: Dialogs, useValue: { ask: async () => answer } },
    ],
  });
  await run(TestBed.runInInjectionContext(() => new Cart()));
  expect(calls).toEqual(expected);
});
