import { Injectable, inject } from '@angular/core';
import { OrderType } from '../../common/enums.ts';
import { FoodDeliveryOrderService } from '../server/food-delivery-order.service.ts';
import { PurchaseRecovery } from './purchase-recovery.ts';

/** Used for the orders of both carts, food and goods. */
@Injectable()
export class OrderRecovery extends PurchaseRecovery {
  private readonly orders = inject(FoodDeliveryOrderService);
  protected readonly storageKey = 'unansweredOrder';

  protected async loadNewestPurchaseIds(): Promise<number[]> {
    const request = this.orders.getOrderlist(0, 0, this.values.recordPerPageCount, OrderType.Individual, null);
    const { Orders = [] } = (await this.common.askWithStatusCheck(this.withTimeout(request), 'r')) ?? {};
    // The server sends the deliveries of meal plans too, although the request doesn't ask for them.
    return Orders.filter(({ OrderTypeId }) => OrderTypeId === OrderType.Individual).map(({ Id }) => Id);
  }
}
