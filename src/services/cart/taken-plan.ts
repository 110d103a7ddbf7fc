/*
 * Lists the ids of the newest subscriptions, from which the base class picks the one added since
 * `begin()`.
 */
import { Injectable, inject } from '@angular/core';
import { OrderService } from '../server/order.service.ts';
import { Taken } from './taken.ts';

/** The meal plan that a review has become. */
@Injectable()
export class TakenPlan extends Taken {
  private readonly orders = inject(OrderService);
  protected readonly key = 'planUnderWay';

  protected async ask(): Promise<number[]> {
    const paging = { startRowIndex: 0, maximumRows: this.values.recordPerPageCount };
    const found = await this.common.ask(this.soon(this.orders.getSubscriptionHistory(paging, true)), 'r');
    // An empty list is a valid start: with [] before and [7] now, `find()` returns 7.
    return (found?.CustomerSubscriptions ?? []).map(({ Id }) => Id);
  }
}
