import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input, output, signal } from '@angular/core';
import { form, minLength, required, validate } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { keyOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { ModalPopupTypeEnum } from '../../common/enums.ts';
import { IONIC } from '../../components/kit.ts';
import { resultReporter } from '../../components/popups/result-reporter.ts';
import { SHARED } from '../../components/shared.ts';
import type { NewWalletPassword } from '../../records/wallet.ts';
import { AppApiService } from '../../services/server/app-api.service.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';

addIcons({ keyOutline });

/** The possible values of `PopupUseFor`, which decides which form the component shows. */
export const passwordForms = { enterPassword: 0, setPassword: 1 } as const;
const minPasswordLength = 4;
/** The statuses with which the server confirms that it has sent a new password. */
const passwordSentStatuses = [1, 2, 3];

/**
 * Asks for the wallet's password, or lets the customer set one if there is none yet. The page around this component
 * sends the password to the server.
 */
@Component({
  selector: 'authantication-for-wallet',
  templateUrl: './authantication-for-wallet.component.html',
  imports: [IONIC, SHARED, NgTemplateOutlet],
})
export class AuthanticationForWalletComponent {
  readonly PopupUseFor = input<number>();
  readonly Title = input('');
  /** If it is "EWallet", customers who have forgotten the password can ask for a new one. */
  readonly PageType = input('');
  /** Whether the page is sending the password. */
  readonly isBusy = input(false);
  readonly onLogin = output<string>();
  readonly onSetPass = output<NewWalletPassword>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly showResult = resultReporter();
  protected readonly passwordForms = passwordForms;

  protected readonly enterPasswordForm = form(
    signal({ eWalletPasswordValue: '' }),
    ({ eWalletPasswordValue }) => required(eWalletPasswordValue, { message: 'Admin.Ewallet.EnterValidPassword' }),
    { submission: { action: async (filledForm) => this.onLogin.emit(filledForm().value().eWalletPasswordValue) } },
  );

  protected readonly setPasswordForm = form(
    signal<NewWalletPassword>({ NewPassword: '', ConfirmPassword: '' }),
    ({ ConfirmPassword, NewPassword }) => {
      required(NewPassword, { message: 'Admin.Validation.NewPasswordRequired' });
      minLength(NewPassword, minPasswordLength, { message: 'Admin.Password.MustBeFourCharacter' });
      required(ConfirmPassword, { message: 'Admin.Validation.ConfirmPasswordRequired' });
      validate(ConfirmPassword, ({ value, valueOf }) =>
        value() === valueOf(NewPassword)
          ? undefined
          : { kind: 'different', message: 'Admin.Password.NewAndConfirmPasswordMatch' },
      );
    },
    { submission: { action: async (filledForm) => this.onSetPass.emit(filledForm().value()) } },
  );

  private readonly requestingPassword = new Busy();
  protected readonly isApiCallInProgress = this.requestingPassword.isRunning;

  protected async ePinForgetPassword(): Promise<void> {
    if (this.PageType() !== 'EWallet') return;
    await this.requestingPassword.run(async () => {
      try {
        const { e, r, Status = 0 } = await firstValueFrom(this.appApiService.ewalletFrogetPassword());
        if (r) void this.showMessage(passwordSentStatuses.includes(Status), r);
        else if (this.isInFront()) this.common.populateAlert('', e || this.common.failureText(undefined));
      } catch (failure) {
        if (this.isInFront()) this.common.showFailure(failure);
      }
    });
  }

  private showMessage(isSuccess: boolean, text: string): Promise<void> {
    return this.showResult(isSuccess ? ModalPopupTypeEnum.Success : ModalPopupTypeEnum.Failure, text);
  }
}
