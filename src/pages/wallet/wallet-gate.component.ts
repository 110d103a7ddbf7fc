/*
 * Shows one of two password forms, depending on whether the protected page says that a password is
 * set. It sends nothing itself: the entered password goes to the page's handlers, and the page's
 * `sendingPassword` marks the form as busy. Since the template reads the page's signals, it
 * changes form as soon as the page learns that a password is missing.
 */
import { Component, input } from '@angular/core';
import { SHARED } from '../../components/shared.ts';
import { AuthanticationForWalletComponent, passwordForms } from './authantication-for-wallet.component.ts';
import type { WalletGate } from './wallet-gate.ts';

/** Shown instead of a page's content until the wallet's password has been entered. */
@Component({
  selector: 'app-wallet-gate',
  template: `
    <look-lists />
    @let protectedPage = page();
    <main class="page single">
      @if (protectedPage.eWalletPasswordSet()) {
        <authantication-for-wallet
          [PopupUseFor]="passwordForms.enterPassword"
          [Title]="'Account.MemberEwalletLogin' | labelname"
          PageType="EWallet"
          [isBusy]="protectedPage.sendingPassword.isRunning()"
          (onLogin)="protectedPage.onEwalletLogin($event)"
        />
      } @else {
        <authantication-for-wallet
          [PopupUseFor]="passwordForms.setPassword"
          [Title]="'app.common.setpassword' | labelname"
          [isBusy]="protectedPage.sendingPassword.isRunning()"
          (onSetPass)="protectedPage.onEwalletSetPass($event)"
        />
      }
    </main>
  `,
  imports: [SHARED, AuthanticationForWalletComponent],
})
export class WalletGateComponent {
  /** The page that the password protects. */
  readonly page = input.required<WalletGate>();
  /**
   * Makes the imported constant available to the template, which can only reach members of the
   * class.
   */
  protected readonly passwordForms = passwordForms;
}
