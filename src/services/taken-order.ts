import { Injectable, inject } from '@angular/core';
import { OrderType } from '../utility/enums.ts';
import { FoodDeliveryOrderService } from './food-delivery-order.service.ts';
import { Taken } from './taken.ts';

/** The order that a checkout has become. It is remembered for the next start, should the application end before that. */
@Injectable()
export class TakenOrder extends Taken {
  private readonly orders = inject(FoodDeliveryOrderService);

  override async begin(): Promise<void> {
    await super.begin();
    const before = await this.before;
    if (before) this.common.keep('orderUnderWay', { at: Date.now(), before });
  }

  /** The customer knows what has become of it, or has called it off. */
  end(): void {
    this.common.forget('orderUnderWay');
  }

  /** The one that the last run has sent without hearing of it; 0 when there is none, undefined when nobody can tell. */
  async findLast(): Promise<number | undefined> {
    this.before = Promise.resolve(this.common.stored('orderUnderWay')?.before);
    return this.find();
  }

  protected async ask(): Promise<number[]> {
    const request = this.orders.getOrderlist(0, 0, this.values.recordPerPageCount, OrderType.Individual, null);
    const { Orders } = await this.common.ask(this.soon(request), 'r');
    // The deliveries of meal plans stand in the same list. Their numbers are others.
    return Orders.filter(({ OrderTypeId }) => OrderTypeId === OrderType.Individual).map(({ Id }) => Id);
  }
}
