/*
 * Shows a wallet balance beside a picture, followed by whatever content the parent puts inside the
 * element. A skeleton takes the amount's place while it is undefined. The check is against
 * undefined, so a balance of 0 is shown as an amount.
 */
import { Component, input } from '@angular/core';
import { IONIC } from '../../components/kit.ts';
import { SHARED } from '../../components/shared.ts';
import type { WalletAmount } from '../../records/wallet.ts';

@Component({
  selector: 'app-wallet-balance',
  template: `
    <div>
      <p>{{ 'app.common.balance' | labelname }}</p>
      @if (amount() !== undefined) {
        <h2 class="price">{{ amount() | money }}</h2>
      } @else {
        <ion-skeleton-text animated="true" />
      }
    </div>
    <img src="../assets/img/stand-wallet.png" width="440" height="360" alt="" />
    <ng-content />
  `,
  styles: `
    ion-skeleton-text {
      width: 150px;
      height: 28px;
      margin-block: 6px;
    }
  `,
  imports: [IONIC, SHARED],
  host: { class: 'balance' },
})
export class WalletBalanceComponent {
  /** Undefined while the balance is loading. */
  readonly amount = input<WalletAmount>();
}
