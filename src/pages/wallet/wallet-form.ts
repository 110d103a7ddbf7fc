import { Directive, signal, type OnInit } from '@angular/core';
import { WalletGate } from './wallet-gate.ts';

/** A form behind the wallet's password. */
@Directive()
export abstract class WalletForm extends WalletGate implements OnInit {
  readonly isDataLoaded = signal(false);
  /** Why the form can't be shown. */
  readonly failure = signal<unknown>(undefined);
  readonly hasFailed = signal(false);

  /** Asks the server, and opens the page or the question for a password. */
  protected abstract load(): Promise<void>;

  ngOnInit(): void {
    void this.askAgain();
  }

  protected async askAgain(): Promise<void> {
    try {
      await this.load();
      this.hasFailed.set(false);
    } catch (failure) {
      this.failure.set(failure);
      this.hasFailed.set(true);
      this.common.showFailure(failure);
    } finally {
      this.isDataLoaded.set(true);
    }
  }

  /** For a page that opens only for those who have typed the password. */
  protected openIfVerified(): boolean {
    const isVerified = this.checkEWalletPasswordVerified();
    if (isVerified) this.open();
    else this.enterEWalletPassword();
    return isVerified;
  }
}
