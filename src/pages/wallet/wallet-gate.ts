import { Directive, computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ApiResultStatus, LoginResult, ModalPopupTypeEnum } from '../../common/enums.ts';
import type { Popups } from '../../components/popups/popups.ts';
import { result } from '../../components/popups/result.ts';
import type { ApiReply, ReplyWith } from '../../records/envelope.ts';
import type { NewWalletPassword } from '../../records/wallet.ts';
import { EWalletService } from '../../services/server/e-wallet.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { sendOnce } from '../../utility/asking/send-once.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { whenUncovered } from '../../utility/pages/when-uncovered.ts';

/**
 * A page that the wallet's password protects. The reply to its first request says whether the page opens, asks for the
 * password, or for a first one. A password that was right opens all these pages until the login ends.
 */
@Directive()
export abstract class WalletGate {
  protected readonly common = inject(CommonUtility);
  protected readonly eWallet = inject(EWalletService);
  protected readonly isInFront = inFront();
  protected readonly sendOnce = sendOnce();
  private readonly showResult = result();
  protected readonly values = inject(AppVariables);

  readonly eWalletPasswordSet = signal(true);
  /** Undefined until the server has answered. */
  readonly eWalletPasswordValid = signal<boolean | undefined>(undefined);
  readonly isOpen = computed(() => this.eWalletPasswordSet() && this.eWalletPasswordValid() === true);
  /** The question for a password stands in place of the page. */
  readonly isClosed = computed(() => !this.eWalletPasswordSet() || this.eWalletPasswordValid() === false);
  /** A password is on its way. */
  readonly entering = new Busy();

  readonly ionViewWillEnter = whenUncovered(() => this.refresh());

  constructor() {
    this.values.isDataLoadedOnPage = true;
  }

  /** Sends the page's first request once more. */
  protected abstract askAgain(): unknown;

  /** The same, but what the page shows stays until the answer is there. */
  protected abstract refresh(): unknown;

  /** The record in the reply to that request; undefined when the wallet needs its first password. */
  protected openReply<T>({ e, r, Status }: ReplyWith<T>): T | undefined {
    const record = this.common.open(r);
    if (record ? e : Status !== ApiResultStatus.Fail) throw e || undefined;
    if (!record) this.setEWalletPassword();
    return record;
  }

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
    void this.ewalletLogin(password);
  }

  onEwalletSetPass(password: NewWalletPassword): void {
    void this.setEwalletPasswordToServer(password);
  }

  private async ewalletLogin(password: string): Promise<void> {
    await this.entering.run(async () => {
      try {
        await this.common.askByStatus(this.tryPassword(password), (status) => status === LoginResult.Successful);
        this.values.isEwalletPasswordVerified = true;
        this.open();
        void this.askAgain();
      } catch (failure) {
        if (this.isInFront()) this.common.showFailure(failure);
      }
    });
  }

  private tryPassword(password: string) {
    return this.eWallet.eWalletLogin({ EnterPassword: password, Password: password });
  }

  /** For a new password whose answer got lost: whether it opens the wallet. */
  protected async checkNewPassword(password: string): Promise<ApiReply | undefined> {
    const { Status } = await firstValueFrom(this.tryPassword(password));
    return Status === LoginResult.Successful ? { Status: ApiResultStatus.Success } : undefined;
  }

  private async setEwalletPasswordToServer(password: NewWalletPassword): Promise<void> {
    await this.entering.run(async () => {
      try {
        const request = this.sendOnce(this.eWallet.setMemberEWalletPassword(password), {
          check: () => this.checkNewPassword(password.NewPassword),
        });
        const { e, Status } = await firstValueFrom(request);
        const status = Status ?? -1;
        if (status < 0) throw e;
        const [kind, text] =
          status > 0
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

  /** Says how something ended, and starts over. Whoever has gone on finds the page read again on the way back. */
  protected async showMessage(...message: Parameters<Popups['showResult']>): Promise<void> {
    await this.showResult(...message);
    if (this.isInFront()) await this.startOver();
  }
}
