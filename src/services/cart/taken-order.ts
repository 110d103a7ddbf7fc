import { Injectable, inject } from '@angular/core';
import { OrderType } from '../../common/enums.ts';
import { FoodDeliveryOrderService } from '../server/food-delivery-order.service.ts';
import { Taken } from './taken.ts';

/** The order that a checkout has become. */
@Injectable()
export class TakenOrder extends Taken {
  private readonly orders = inject(FoodDeliveryOrderService);
  protected readonly key = 'orderUnderWay';

  protected async ask(): Promise<number[]> {
    const request = this.orders.getOrderlist(0, 0, this.values.recordPerPageCount, OrderType.Individual, null);
    const { Orders = [] } = (await this.common.askJudged(this.soon(request), 'r')) ?? {};
    // The deliveries of meal plans stand in the same list. Their numbers are others.
    return Orders.filter(({ OrderTypeId }) => OrderTypeId === OrderType.Individual).map(({ Id }) => Id);
  }
}
