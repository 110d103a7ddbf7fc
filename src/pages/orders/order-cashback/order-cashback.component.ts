import { Component, computed, input } from '@angular/core';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import type { FoodDeliveryOrderDetail } from '../../../records/orders.ts';

/**
 * Shows how much cashback the customer has earned and used with an order, and how much has expired because it wasn't
 * used. Nothing is shown if all three amounts are 0.
 */
@Component({
  selector: 'app-order-cashback',
  template: `
    @if (rows().length) {
      <section class="panel">
        <h2>{{ 'Admin.Orders.Fields.CashbackWallet' | labelname }}</h2>
        <dl class="sums">
          @for (row of rows(); track row.label) {
            <div>
              <dt>{{ row.label | labelname }}</dt>
              <dd>{{ row.text }}</dd>
            </div>
          }
        </dl>
      </section>
    }
  `,
  imports: [LabelnamePipe],
  host: { '[hidden]': '!rows().length' },
})
export class OrderCashbackComponent {
  readonly order = input.required<FoodDeliveryOrderDetail>();

  protected readonly rows = computed(() => {
    const order = this.order();
    return [
      { label: 'Earned', amount: order.CashbackAmount, text: order.CashbackAmountString },
      { label: 'Used', amount: order.CashbackUsedAmount, text: order.CashbackUsedAmountString },
      { label: 'Lapsed', amount: order.CashbackLapsedAmount, text: order.CashbackLapsedAmountString },
    ].filter(({ amount }) => amount > 0);
  });
}
