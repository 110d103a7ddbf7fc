import { Directive, type OnInit } from '@angular/core';
import { Loading } from '../../utility/lists/loading.ts';
import { WalletGate } from './wallet-gate.ts';

/** A form behind the wallet's password. */
@Directive()
export abstract class WalletForm extends WalletGate implements OnInit {
  protected readonly loading = new Loading();

  /** Asks the server, and opens the page or the question for a password. */
  protected abstract load(): Promise<void>;

  ngOnInit(): void {
    void this.askAgain();
  }

  protected askAgain(): Promise<void> {
    return this.loading.run(() => this.load());
  }

  protected refresh(): Promise<void> {
    return this.loading.refresh(() => this.load());
  }

  /** For a page that opens only for those who have typed the password. */
  protected openIfVerified(): boolean {
    const isVerified = this.checkEWalletPasswordVerified();
    if (isVerified) this.open();
    else this.enterEWalletPassword();
    return isVerified;
  }
}
