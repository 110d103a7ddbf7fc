import { Service, inject } from '@angular/core';
import { OrderService } from './order.service.ts';
import { Taken } from './taken.ts';

/** The meal plan that a review has become. All reviews share it: the next one would start the same plan once more. */
@Service()
export class TakenPlan extends Taken {
  private readonly orders = inject(OrderService);
  private customerId = 0;

  protected async ask(): Promise<number[]> {
    const paging = { startRowIndex: 0, maximumRows: this.values.recordPerPageCount };
    const { CustomerSubscriptions } = await this.common.ask(
      this.soon(this.orders.getSubscriptionHistory(paging, true)),
      'r',
    );
    return CustomerSubscriptions.map(({ Id }) => Id);
  }

  override begin(): Promise<void> {
    this.customerId = this.values.customerId;
    return super.begin();
  }

  /** One that was sent before and that no answer has named; 0 when there is none. Fails when nobody can tell. */
  async unanswered(): Promise<number> {
    const isOwn = this.customerId === this.values.customerId;
    if (!isOwn || !(await this.before)) this.end();
    if (!this.before) return 0;
    const id = await this.find();
    if (id === undefined) throw undefined;
    return id;
  }

  /** The server has said what has become of it. */
  end(): void {
    this.before = undefined;
  }
}
