import { Injectable, inject } from '@angular/core';
import { OrderType } from '../../common/enums.ts';
import { FoodDeliveryOrderService } from '../server/food-delivery-order.service.ts';
import { PurchaseRecovery } from './purchase-recovery.ts';

/** Used for the orders of both carts, food and goods. */
@Injectable()
export class OrderRecovery extends PurchaseRecovery {
  private readonly orders = inject(FoodDeliveryOrderService);
  protected readonly storageKey = 'orderUnderWay';

  protected async loadNewestNumbers(): Promise<number[]> {
    const request = this.orders.getOrderlist(0, 0, this.values.recordPerPageCount, OrderType.Individual, null);
    const { Orders = [] } = (await this.common.askWithStatusCheck(this.withTimeout(request), 'r')) ?? {};
    // The list also contains the deliveries of meal plans, which are numbered separately.
    return Orders.filter(({ OrderTypeId }) => OrderTypeId === OrderType.Individual).map(({ Id }) => Id);
  }
}
