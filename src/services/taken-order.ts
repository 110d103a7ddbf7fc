import { Injectable, inject } from '@angular/core';
import { timeout } from 'rxjs';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { OrderType } from '../utility/enums.ts';
import { FoodDeliveryOrderService } from './food-delivery-order.service.ts';

/** Nobody waits longer for it than this before an order goes out. */
const patience = 5000;

/** Finds the order that a checkout has become when no answer names it. Each checkout has its own. */
@Injectable()
export class TakenOrder {
  private readonly common = inject(CommonUtility);
  private readonly orders = inject(FoodDeliveryOrderService);
  private readonly values = inject(AppVariables);
  private before?: Promise<number | undefined>;

  /** Notes the newest order before one is sent. Only the first call counts: a later one might find the new order. */
  async begin(): Promise<void> {
    await (this.before ??= this.newest());
  }

  /** The order that was taken since; 0 when there is none, undefined when nobody can tell. */
  async find(): Promise<number | undefined> {
    const [before, newest] = [await this.before, await this.newest()];
    if (before === undefined || newest === undefined) return undefined;
    return newest > before ? newest : 0;
  }

  private async newest(): Promise<number | undefined> {
    const request = this.orders.getOrderlist(0, 0, this.values.recordPerPageCount, OrderType.Individual, null);
    try {
      const { Orders } = await this.common.ask(request.pipe(timeout(patience)), 'r');
      return Math.max(0, ...Orders.map(({ Id }) => Id));
    } catch {
      return undefined;
    }
  }
}
