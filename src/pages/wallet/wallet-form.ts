import { Directive, type OnInit } from '@angular/core';
import { Loading } from '../../utility/lists/loading.ts';
import { WalletGate } from './wallet-gate.ts';

/** The base class of the forms that the wallet's password protects. */
@Directive()
export abstract class WalletForm extends WalletGate implements OnInit {
  protected readonly loading = new Loading();

  /** Loads the form, and then shows it or asks for the password. */
  protected abstract load(): Promise<void>;

  ngOnInit(): void {
    void this.reload();
  }

  protected reload(): Promise<void> {
    return this.loading.run(() => this.load());
  }

  protected refresh(): Promise<void> {
    return this.loading.refresh(() => this.load());
  }

  protected showPageIfVerified(): boolean {
    const isVerified = this.checkEWalletPasswordVerified();
    if (isVerified) this.showPage();
    else this.enterEWalletPassword();
    return isVerified;
  }
}
