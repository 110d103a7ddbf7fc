import { Component, input } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import { AuthanticationForWalletComponent, cards } from './authantication-for-wallet.component.ts';
import type { WalletGate } from './wallet-gate.ts';

/** Stands in place of a page's content while the wallet is closed. */
@Component({
  selector: 'app-wallet-gate',
  template: `
    <look-lists />
    @let gate = of();
    <main class="page single">
      @if (gate.eWalletPasswordSet()) {
        <authantication-for-wallet
          [PopupUseFor]="cards.enterPassword"
          [Title]="'Account.MemberEwalletLogin' | labelname"
          PageType="EWallet"
          [isBusy]="gate.entering.on()"
          (onLogin)="gate.onEwalletLogin($event)"
        />
      } @else {
        <authantication-for-wallet
          [PopupUseFor]="cards.setPassword"
          [Title]="'app.common.setpassword' | labelname"
          [isBusy]="gate.entering.on()"
          (onSetPass)="gate.onEwalletSetPass($event)"
        />
      }
    </main>
  `,
  imports: [SHARED, AuthanticationForWalletComponent],
})
export class WalletGateComponent {
  readonly of = input.required<WalletGate>();
  protected readonly cards = cards;
}
