import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import type { CartReply, ShoppingCartModel } from '../../records/food-order.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CatalogueApi } from '../server/catalogue-api.ts';
import { Carts } from './carts.ts';

const settled = () => new Promise((resolve) => setTimeout(resolve));

function cart() {
  const readings: Subject<CartReply>[] = [];
  const getFoodDeliveryCartlist = () => {
    readings.push(new Subject());
    return readings.at(-1)!;
  };
  TestBed.configureTestingModule({ providers: [{ provide: CatalogueApi, useValue: { getFoodDeliveryCartlist } }] });
  const values = TestBed.inject(AppVariables);
  values.customerId = 41;
  const answer = async (at: number, Quantity: number | 'failure') => {
    const Items = [{ Quantity }] as ShoppingCartModel['Items'];
    if (Quantity === 'failure') readings[at].error('no');
    else readings[at].next({ shoppingCartModel: [{ Items } as ShoppingCartModel] });
    await settled();
  };
  return { answer, food: TestBed.inject(Carts).food, readings, values };
}

describe('a cart', () => {
  it('believes no answer that is older than a change, and is read again also when that seems to have failed', async () => {
    const { answer, food, readings } = cart();
    let fail = () => {};
    const isRead = food.read().then(() => food.count());
    await settled();
    const change = food.change(() => new Promise((_, reject) => (fail = () => reject(new Error('lost')))));
    await answer(0, 0);
    await settled();
    expect([food.content(), readings.length]).toEqual([undefined, 1]);
    fail();
    await expect(change).rejects.toThrow('lost');
    await settled();
    await answer(1, 2);
    expect([await isRead, readings.length]).toEqual([2, 2]);
  });

  it('keeps what it holds when a reading fails, but never for the next customer', async () => {
    const { answer, food, values } = cart();
    void food.refresh();
    await settled();
    await answer(0, 3);
    void food.refresh();
    await settled();
    await answer(1, 'failure');
    expect(food.count()).toBe(3);

    void food.refresh();
    await settled();
    values.customerId = 42;
    await answer(2, 4);
    expect(food.count()).toBe(0);
    await answer(3, 1);
    expect(food.count()).toBe(1);
  });
});
