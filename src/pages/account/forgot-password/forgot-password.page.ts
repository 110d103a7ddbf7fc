import { Component, computed, inject, signal } from '@angular/core';
import { form, maxLength, minLength, required, validate } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { arrowBack } from 'ionicons/icons';
import { ApiResultStatus, ModalPopupTypeEnum } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { NewPassword } from '../../../records/account.ts';
import type { TextReply } from '../../../records/envelope.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { CodeFieldComponent, codeLength } from '../code-field.component.ts';
import { SilentSignIn } from '../silent-sign-in.ts';

addIcons({ arrowBack });

const [minPasswordLength, maxPasswordLength] = [8, 20];

/**
 * The page for a forgotten password. The customer receives a code by email, and enters it here together with a new
 * password.
 */
@Component({
  selector: 'app-forgot-password',
  templateUrl: './forgot-password.page.html',
  imports: [CodeFieldComponent, IONIC, SHARED],
})
export class ForgotPasswordPage {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  protected readonly goBack = pageCloser('/sign-in');
  private readonly isInFront = inFront();
  private readonly popups = inject(Popups);
  private readonly sendOnce = sendOnce();
  private readonly silentSignIn = inject(SilentSignIn);
  private readonly values = inject(AppVariables);

  protected readonly resendingCode = new Busy();
  protected readonly picture = inject(ThemeService).GetImage('forgot-password');

  /** The customer's id. The server returns it after sending a code, and needs it again with the new password. */
  private readonly resetCustomerId = signal<number | string | undefined>(undefined);
  protected readonly showResetForm = computed(() => this.resetCustomerId() !== undefined);

  protected readonly form = form(
    signal({ email: '' }),
    ({ email }) => {
      required(email, { message: 'account.fields.email.required' });
      validate(email, ({ value }) =>
        this.common.validateEmailAddress(value().trim())
          ? undefined
          : { kind: 'email', message: 'Enter valid email address' },
      );
    },
    { submission: { action: async () => void (await this.requestReset()) } },
  );

  protected readonly resetPasswordForm = form(
    signal({ Otp: '', NewPassword: '', ConfirmPass: '' }),
    ({ ConfirmPass, NewPassword, Otp }) => {
      required(Otp, { message: 'account.login.fields.otp.required' });
      minLength(Otp, codeLength, { message: 'account.login.entervalidotp' });
      required(NewPassword, { message: 'Account.ChangePassword.Fields.NewPassword.Required' });
      minLength(NewPassword, minPasswordLength, { message: 'Account.ChangePassword.Minlength' });
      maxLength(NewPassword, maxPasswordLength, { message: 'account.changepassword.maxlength' });
      required(ConfirmPass, { message: 'Account.ChangePassword.Fields.ConfirmPassword.Required' });
      validate(ConfirmPass, ({ value, valueOf }) =>
        value() === valueOf(NewPassword)
          ? undefined
          : { kind: 'MatchPassword', message: 'Account.ChangePassword.Fields.NewPassword.EnteredPasswordsDoNotMatch' },
      );
    },
    { submission: { action: () => this.resetPassword() } },
  );

  /**
   * Asks the server to send a code. Returns true if the customer can now enter it. If the server sends no code, the
   * page shows the server's message and closes.
   */
  private async requestReset(): Promise<boolean> {
    const { common, values } = this;
    const resetRequest = { Email: this.form.email().value().trim(), RoleId: values.RoleId, VendorTypeId: 0 } as const;
    const { l, r, Status } = await common.ask(this.accountApi.forgotPass(resetRequest));
    if (!this.isInFront()) return false;
    const customerId = common.readField(l);
    if (customerId !== undefined) {
      this.resetCustomerId.set(customerId);
      return true;
    }
    const { Failure, Success } = ModalPopupTypeEnum;
    await this.popups.showResult(Status === ApiResultStatus.Success ? Success : Failure, r || common.failureText(r));
    await this.goBack();
    return false;
  }

  private async resetPassword(): Promise<void> {
    const formValues = this.resetPasswordForm().value();
    const request = this.sendOnce(this.accountApi.resetPassword(formValues, this.resetCustomerId()!), {
      findLostReply: () => this.checkNewPassword(formValues),
      message: 'sent.password.unanswered',
    });
    const { r } = await this.common.ask(request).catch((failure: unknown) => {
      if (isRefusal(failure)) this.clearCode();
      throw failure;
    });
    if (!r) throw undefined;
    if (!this.isInFront()) return this.common.showSuccessToast(r);
    await this.popups.showResult(ModalPopupTypeEnum.Success, r);
    await this.goBack();
  }

  private async checkNewPassword({ NewPassword: Password }: NewPassword): Promise<TextReply | undefined> {
    const login = { Username: this.form.email().value().trim(), Password };
    const message = this.common.getLanguageResoureString('account.changepassword.done');
    return (await this.silentSignIn.signIn(login)) && { r: message };
  }

  private clearCode(): void {
    const codeField = this.resetPasswordForm.Otp();
    codeField.reset('');
    codeField.focusBoundControl();
  }

  protected resendCode(): Promise<void> {
    const { common } = this;
    return this.resendingCode.run(async () => {
      try {
        if (!(await this.requestReset())) return;
        this.clearCode();
        common.showSuccessToast(common.getLanguageResoureString('verifyOTP.otp.resend.Success'));
      } catch (failure) {
        common.showFailure(failure);
      }
    });
  }
}
