/*
 * Gives the base class the ids of the newest subscriptions, so that it can recognise one created
 * after sending.
 */
import { Injectable, inject } from '@angular/core';
import { OrderService } from '../server/order.service.ts';
import { PurchaseRecovery } from './purchase-recovery.ts';

@Injectable()
export class PlanRecovery extends PurchaseRecovery {
  private readonly orders = inject(OrderService);
  protected readonly storageKey = 'unansweredPlan';

  protected async loadNewestPurchaseIds(): Promise<number[]> {
    const paging = { startRowIndex: 0, maximumRows: this.values.recordPerPageCount };
    const history = await this.common.ask(this.withTimeout(this.orders.getSubscriptionHistory(paging, true)), 'r');
    // A reply without subscriptions gives an empty list, which counts as loaded, unlike a failed
    // request.
    return (history?.CustomerSubscriptions ?? []).map(({ Id }) => Id);
  }
}
