import { Directive, computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ApiResultStatus, LoginResult, ModalPopupTypeEnum } from '../../common/enums.ts';
import type { Popups } from '../../components/popups/popups.ts';
import { resultReporter } from '../../components/popups/result-reporter.ts';
import type { ApiReply, ReplyWith } from '../../records/envelope.ts';
import type { NewWalletPassword } from '../../records/wallet.ts';
import { EWalletService } from '../../services/server/e-wallet.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { sendOnce } from '../../utility/asking/send-once.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { reloadOnReturn } from '../../utility/pages/reload-on-return.ts';

/**
 * The base class of the pages that the wallet's password protects. The reply to the first request decides whether the
 * page is shown, or the customer has to enter or set a password. A correct password opens all these pages until the
 * login ends.
 */
@Directive()
export abstract class WalletGate {
  protected readonly common = inject(CommonUtility);
  protected readonly eWallet = inject(EWalletService);
  protected readonly isInFront = inFront();
  protected readonly sendOnce = sendOnce();
  private readonly reportResult = resultReporter();
  protected readonly values = inject(AppVariables);

  readonly eWalletPasswordSet = signal(true);
  /** True if the page can be shown, false if the customer has to enter the password. Undefined until that is known. */
  readonly eWalletPasswordValid = signal<boolean | undefined>(undefined);
  readonly isOpen = computed(() => this.eWalletPasswordSet() && this.eWalletPasswordValid() === true);
  /**
   * True while the password form is shown instead of the page. Until the first reply has come, `isOpen` and `isClosed`
   * are both false.
   */
  readonly isClosed = computed(() => !this.eWalletPasswordSet() || this.eWalletPasswordValid() === false);
  readonly sendingPassword = new Busy();

  readonly ionViewWillEnter = reloadOnReturn(() => this.refresh());

  constructor() {
    this.values.isDataLoadedOnPage = true;
  }

  /** Sends the page's first request again. */
  protected abstract reload(): unknown;

  /** Sends the page's first request again. Until the reply has come, the page keeps its content. */
  protected abstract refresh(): unknown;

  /**
   * Returns the record in the reply to the page's first request. A reply without a record and with the status `Fail`
   * means that the wallet has no password yet: the customer is asked to set one, and the result is undefined.
   */
  protected readFirstReply<T>({ e, r, Status }: ReplyWith<T>): T | undefined {
    const record = this.common.readField(r);
    if (record ? e : Status !== ApiResultStatus.Fail) throw e || undefined;
    if (!record) this.setEWalletPassword();
    return record;
  }

  protected checkEWalletPasswordVerified(): boolean {
    return this.values.isEwalletPasswordVerified;
  }

  protected showPage(): void {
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
    await this.sendingPassword.run(async () => {
      try {
        await this.common.askByStatus(this.tryPassword(password), (status) => status === LoginResult.Successful);
        this.values.isEwalletPasswordVerified = true;
        this.showPage();
        void this.reload();
      } catch (failure) {
        if (this.isInFront()) this.common.showFailure(failure);
      }
    });
  }

  private tryPassword(password: string) {
    return this.eWallet.eWalletLogin({ EnterPassword: password, Password: password });
  }

  /** Used if no reply came after a password was set or changed. Returns a successful reply if the new one works. */
  protected async checkNewPassword(password: string): Promise<ApiReply | undefined> {
    const { Status } = await firstValueFrom(this.tryPassword(password));
    return Status === LoginResult.Successful ? { Status: ApiResultStatus.Success } : undefined;
  }

  private async setEwalletPasswordToServer(password: NewWalletPassword): Promise<void> {
    await this.sendingPassword.run(async () => {
      try {
        const request = this.sendOnce(this.eWallet.setMemberEWalletPassword(password), {
          findLostReply: () => this.checkNewPassword(password.NewPassword),
        });
        const { e, Status } = await firstValueFrom(request);
        const status = Status ?? -1; // a reply without a status counts as a failure
        if (status < 0) throw e;
        const [kind, labelKey] =
          status > 0
            ? ([ModalPopupTypeEnum.Success, 'Admin.Password.SetSuccessfully'] as const)
            : ([ModalPopupTypeEnum.Failure, 'Admin.Password.NotSetSuccessfully'] as const);
        await this.showMessage(kind, this.common.getLanguageResoureString(labelKey));
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  /** The lists of requests override this, to reset their filter too. */
  protected reloadAfterChange(): unknown {
    return this.reload();
  }

  /** Shows a result, and loads the page again. If the customer has left the page, it loads when they return. */
  protected async showMessage(...message: Parameters<Popups['showResult']>): Promise<void> {
    await this.reportResult(...message);
    if (this.isInFront()) await this.reloadAfterChange();
  }
}
