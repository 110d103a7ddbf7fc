/*
 * Tests how the food cart treats answers that arrive late, fail or belong to another customer. A
 * fake `CatalogueApi` records each request as a Subject, which the test answers by its index.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import type { CartReply, ShoppingCartModel } from '../../records/food-order.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CatalogueApi } from '../server/catalogue-api.ts';
import { Carts } from './carts.ts';

/**
 * A timeout callback runs after the promise callbacks already queued, so the cart has reacted by
 * then.
 */
const waitForPromises = () => new Promise((resolve) => setTimeout(resolve));

function cart() {
  const requests: Subject<CartReply>[] = [];
  const getFoodDeliveryCartlist = () => {
    requests.push(new Subject());
    return requests.at(-1)!;
  };
  TestBed.configureTestingModule({ providers: [{ provide: CatalogueApi, useValue: { getFoodDeliveryCartlist } }] });
  const values = TestBed.inject(AppVariables);
  values.customerId = 41;
  const answer = async (index: number, Quantity: number | 'failure') => {
    const Items = [{ Quantity }] as ShoppingCartModel['Items'];
    if (Quantity === 'failure') requests[index].error('no');
    else requests[index].next({ shoppingCartModel: [{ Items } as ShoppingCartModel] });
    await waitForPromises();
  };
  return { answer, food: TestBed.inject(Carts).food, requests, values };
}

describe('a cart', () => {
  it('ignores an answer from before a change, and loads again even if the change failed', async () => {
    const { answer, food, requests } = cart();
    let fail = () => {};
    const isRead = food.load().then(() => food.unitCount());
    await waitForPromises();
    const change = food.change(() => new Promise((_, reject) => (fail = () => reject(new Error('lost')))));
    // This answer belongs to a request from before the change, so it is dropped, and no second
    // request starts while the change is pending.
    await answer(0, 0);
    await waitForPromises();
    expect([food.content(), requests.length]).toEqual([undefined, 1]);
    fail();
    await expect(change).rejects.toThrow('lost');
    await waitForPromises();
    await answer(1, 2);
    // The `load()` from the start resolves only with the second answer, hence 2 units after 2
    // requests.
    expect([await isRead, requests.length]).toEqual([2, 2]);
  });

  it('keeps its content when loading fails, but not for another customer', async () => {
    const { answer, food, values } = cart();
    void food.refresh();
    await waitForPromises();
    await answer(0, 3);
    void food.refresh();
    await waitForPromises();
    await answer(1, 'failure');
    expect(food.unitCount()).toBe(3);

    void food.refresh();
    await waitForPromises();
    // The customer changes while request 2 is open. Its 4 units are dropped, as are the earlier 3,
    // and the cart sends request 3 by itself.
    values.customerId = 42;
    await answer(2, 4);
    expect(food.unitCount()).toBe(0);
    await answer(3, 1);
    expect(food.unitCount()).toBe(1);
  });
});
