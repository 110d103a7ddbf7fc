/*
 * Lets the customer change the wallet's password. Loading first finds out whether a password
 * exists at all, which leads to the form for setting one, the form for entering it, or this page.
 * Submitting sends the change once and, if the reply is lost, tries the new password to learn the
 * outcome.
 */
import { Component, inject, signal } from '@angular/core';
import { form, minLength, required, validate } from '@angular/forms/signals';
import { firstValueFrom } from 'rxjs';
import { LoginResult } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { WalletForm } from '../wallet-form.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';

/**
 * Serves as the initial value and as the value after a submission. The signal is replaced as a
 * whole, so this object stays unchanged.
 */
const emptyForm = { oldPassword: '', newPassword: '', confirmPassword: '' };
const minPasswordLength = 6;

@Component({
  selector: 'app-wallet-change-password',
  templateUrl: './wallet-change-password.page.html',
  imports: [IONIC, SHARED, WalletGateComponent],
})
export class WalletChangePasswordPage extends WalletForm {
  protected readonly picture = inject(ThemeService).GetImage('change-password');

  private readonly formValues = signal(emptyForm);
  protected readonly form = form(
    this.formValues,
    ({ confirmPassword, newPassword, oldPassword }) => {
      const sameAsOldError = { kind: 'same', message: 'Admin.Password.NewAndOLdPasswordDifferent' };
      const mismatchError = { kind: 'different', message: 'Admin.Password.NewAndConfirmPasswordMatch' };
      required(oldPassword, { message: 'Admin.Validation.OldPasswordRequired' });
      required(newPassword, { message: 'Admin.Password.MaximumSixCharacter' });
      minLength(newPassword, minPasswordLength, { message: 'Admin.Password.MaximumSixCharacter' });
      // `valueOf` reads the other field reactively, so editing the old password also checks the
      // new one again.
      validate(newPassword, ({ value, valueOf }) => (value() === valueOf(oldPassword) ? sameAsOldError : undefined));
      // An empty confirmation matches an empty new password, so this rule alone would accept a
      // blank form. `required` covers that case.
      validate(confirmPassword, ({ value, valueOf }) => (value() === valueOf(newPassword) ? undefined : mismatchError));
      required(confirmPassword, { message: 'Admin.Ewallet.ReEnterPassword' });
    },
    { submission: { action: () => this.changeEWalletPassword() } },
  );

  protected load(): Promise<void> {
    return this.getChangePassword();
  }

  /**
   * Finds out whether the wallet has a password, by sending an empty one. The server answers either that no password is
   * set, or that the empty one is wrong.
   */
  private async getChangePassword(): Promise<void> {
    const { PasswordNotSet, WrongPassword } = LoginResult;
    // Both statuses answer the question, so neither may be treated as a failure of the request.
    const isExpected = (status: number) => status === PasswordNotSet || status === WrongPassword;
    const { Status } = await this.common.askByStatus(this.eWallet.getEWalletPassword(''), isExpected);
    // `WrongPassword` proves that a password exists. The page is then shown if the password was
    // already verified during this login, and otherwise the customer is asked for it.
    if (Number(Status) === PasswordNotSet) this.setEWalletPassword();
    else this.showPageIfVerified();
  }

  private async changeEWalletPassword(): Promise<void> {
    const { confirmPassword: txtConfirmPassword, newPassword, oldPassword } = this.formValues();
    const change = { txtNewPassword: newPassword, txtOldPassword: oldPassword, txtConfirmPassword, IsOtpVerify: false };
    const request = this.sendOnce(this.eWallet.eWalletChangePassword(change), {
      // If logging in with the new password works, the change did reach the server, and the lost
      // reply is replaced by a successful one.
      findLostReply: () => this.checkNewPassword(newPassword),
      message: 'sent.password.unanswered',
    });
    // A reply without a status counts as 0, and so as a failure.
    const { e, Status = 0 } = await firstValueFrom(request);
    // Once a reply has come, the fields are emptied whether the change was accepted or refused. If
    // the request itself throws, this line isn't reached and the entries stay.
    this.formValues.set(emptyForm);
    if (Status <= 0) return this.common.showFailure(e);
    this.common.showSuccessToast(this.common.getLanguageResoureString('Admin.Password.ChangeSuccessfully'));
  }
}
