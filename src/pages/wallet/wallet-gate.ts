import { Directive, computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Popups } from '../../components/popups.ts';
import type { NewWalletPassword, WalletLogin } from '../../records/wallet.ts';
import { EWalletService } from '../../services/e-wallet.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { LoginResult, ModalPopupTypeEnum } from '../../utility/enums.ts';

/**
 * A page that the wallet's password protects. The reply to its first request says whether the page opens, asks for the
 * password, or for a first one. A password that was right opens all these pages until the login ends.
 */
@Directive()
export abstract class WalletGate {
  protected readonly common = inject(CommonUtility);
  protected readonly eWallet = inject(EWalletService);
  protected readonly popups = inject(Popups);
  protected readonly values = inject(AppVariables);

  readonly eWalletPasswordSet = signal(true);
  /** Undefined until the server has answered. */
  readonly eWalletPasswordValid = signal<boolean | undefined>(undefined);
  readonly isOpen = computed(() => this.eWalletPasswordSet() && this.eWalletPasswordValid() === true);
  /** The question for a password stands in place of the page. */
  readonly isClosed = computed(() => !this.eWalletPasswordSet() || this.eWalletPasswordValid() === false);
  /** A password is on its way. */
  readonly entering = new Busy();

  constructor() {
    this.values.isDataLoadedOnPage = true;
  }

  /** Sends the page's first request once more. */
  protected abstract askAgain(): unknown;

  protected checkEWalletPasswordVerified(): boolean {
    return this.values.isEwalletPasswordVerified;
  }

  protected open(): void {
    this.eWalletPasswordSet.set(true);
    this.eWalletPasswordValid.set(true);
  }

  protected enterEWalletPassword(): void {
    this.eWalletPasswordSet.set(true);
    this.eWalletPasswordValid.set(false);
  }

  protected setEWalletPassword(): void {
    this.eWalletPasswordSet.set(false);
  }

  onEwalletLogin(password: string): void {
    void this.ewalletLogin({ EnterPassword: password, Password: password });
  }

  onEwalletSetPass(password: NewWalletPassword): void {
    void this.setEwalletPasswordToServer(password);
  }

  private async ewalletLogin(login: WalletLogin): Promise<void> {
    await this.entering.run(async () => {
      try {
        const { Status } = await this.common.ask(this.eWallet.eWalletLogin(login));
        if (Status !== LoginResult.Successful) throw undefined;
        this.values.isEwalletPasswordVerified = true;
        this.open();
        void this.askAgain();
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  private async setEwalletPasswordToServer(password: NewWalletPassword): Promise<void> {
    await this.entering.run(async () => {
      try {
        const { e, Status = -1 } = await firstValueFrom(this.eWallet.setMemberEWalletPassword(password));
        if (Status < 0 || (e && Status > 0)) throw e;
        const [kind, text] =
          Status > 0
            ? ([ModalPopupTypeEnum.Success, 'Admin.Password.SetSuccessfully'] as const)
            : ([ModalPopupTypeEnum.Failure, 'Admin.Password.NotSetSuccessfully'] as const);
        await this.showMessage(kind, this.common.getLanguageResoureString(text));
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  /** Begins anew after something has changed. */
  protected startOver(): unknown {
    return this.askAgain();
  }

  /** Says how something ended, and starts over. */
  protected async showMessage(...message: Parameters<Popups['showResult']>): Promise<void> {
    await this.popups.showResult(...message);
    await this.startOver();
  }
}
