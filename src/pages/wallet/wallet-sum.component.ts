import { Component, input } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import type { WalletAmount } from '../../records/wallet.ts';

@Component({
  selector: 'app-wallet-sum',
  template: `
    <section class="panel row">
      <img src="../assets/img/wallet.png" width="44" height="44" alt="" />
      <h2>{{ labelKey() | labelname }}</h2>
      <span class="end"
        ><span class="price">{{ amount() | money }}</span></span
      >
    </section>
  `,
  styles: `
    .row {
      flex-wrap: wrap;
    }
    h2 {
      flex: 1 1 min-content;
      margin: 0;
    }
  `,
  imports: [SHARED],
})
export class WalletSumComponent {
  /** The key of the label, which says whether this is the whole balance or the amount that can be spent. */
  readonly labelKey = input('Admin.TraderEwallet.Fields.AccountBalance');
  readonly amount = input<WalletAmount>();
}
