import { Component, computed, inject } from '@angular/core';
import { withAmount } from '../../../common/money.ts';
import { SHARED } from '../../../components/shared.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { withCount } from '../../../utility/texts/with-count.ts';
import { Checkout } from './checkout.ts';

@Component({
  selector: 'app-cashback-card',
  template: `
    <div class="head">
      <h2>{{ 'Admin.Orders.Fields.CashbackWallet' | labelname }}</h2>
      <span class="badge price">{{ checkout.price(checkout.shoppingCartModel()?.OrderCashbacksTotal) }}</span>
    </div>
    <p>
      <small>{{ cashbackEarningNote() }}</small>
    </p>
    @if (usageRule(); as text) {
      <p>
        <small>{{ text }}</small>
      </p>
    }
    @if (cashbackRows().length) {
      <dl class="sums">
        @for (row of cashbackRows(); track row.label) {
          <div>
            <dt>{{ row.label | labelname }}</dt>
            <dd>{{ checkout.price(row.amount) }}</dd>
          </div>
        }
      </dl>
    }
  `,
  styleUrl: '../../../components/widgets/payment/payment-methods.component.css',
  imports: [SHARED],
  host: { class: 'panel' },
})
export class CashbackCardComponent {
  private readonly common = inject(CommonUtility);
  protected readonly checkout = inject(Checkout);

  protected readonly cashbackRows = computed(() => {
    const { cashbackEarned = 0, cashbackLapsed = 0, cashbackUsed = 0 } = this.checkout.payment() ?? {};
    return [
      { label: 'shoppingcart.totals.rewardpoints.willearn', amount: cashbackEarned },
      { label: 'checkout.cashback.used', amount: cashbackUsed },
      { label: 'checkout.fields.cashbacklapsamount', amount: cashbackLapsed },
    ].filter(({ amount }) => amount > 0);
  });

  /** For example "After every 3 orders, we take your cashback off the next one."; empty if there is no such rule. */
  protected readonly usageRule = computed(() => {
    const orders = this.checkout.shoppingCartModel()?.CashbackWalletSettings?.PerOrderCashbackUseEveryXOrder;
    return orders ? withCount(this.common.getLanguageResoureString('cashback.use.every'), orders) : '';
  });

  protected readonly cashbackEarningNote = computed(() => {
    const { PerOrderCashbackPercentage: percentage = 0, PerOrderMaximumCashbackAmount: maximum = 0 } =
      this.checkout.shoppingCartModel()?.CashbackWalletSettings ?? {};
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const note = text('Cashback.Note.Part1').replace('{0}', `${percentage}%`);
    if (!(percentage > 0 && maximum > 0)) return note;
    return `${note} ${withAmount(text('Cashback.Note.Part2'), this.checkout.price(maximum))}`;
  });
}
