import { Component, inject, signal } from '@angular/core';
import { form, minLength, required, validate } from '@angular/forms/signals';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PasswordChange } from '../../../records/account.ts';
import type { TextReply } from '../../../records/envelope.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { diallingCode } from '../sign-in/sign-in-rules.ts';
import { SilentSignIn } from '../silent-sign-in.ts';

const labelPrefix = 'Account.ChangePassword.Fields';
const minPasswordLength = 6;
const emptyForm: PasswordChange = { OldPassword: '', NewPassword: '', ConfirmPass: '' };

@Component({
  selector: 'app-change-password',
  templateUrl: './change-password.page.html',
  imports: [IONIC, SHARED],
})
export class ChangePasswordPage {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly sendOnce = sendOnce();
  private readonly silentSignIn = inject(SilentSignIn);
  private readonly values = inject(AppVariables);

  protected readonly picture = inject(ThemeService).GetImage('change-password');
  protected readonly fields = [
    { name: 'OldPassword', label: `${labelPrefix}.OldPassword`, autocomplete: 'current-password' },
    { name: 'NewPassword', label: `${labelPrefix}.NewPassword`, autocomplete: 'new-password' },
    { name: 'ConfirmPass', label: `${labelPrefix}.ConfirmNewPassword`, autocomplete: 'new-password' },
  ] as const;

  protected readonly changePasswordForm = form(
    signal(emptyForm),
    (path) => {
      required(path.OldPassword, { message: `${labelPrefix}.OldPassword.Required` });
      required(path.NewPassword, { message: `${labelPrefix}.NewPassword.Required` });
      required(path.ConfirmPass, { message: `${labelPrefix}.ConfirmPassword.Required` });
      for (const field of [path.OldPassword, path.NewPassword, path.ConfirmPass]) {
        minLength(field, minPasswordLength, { message: 'Account.ChangePassword.Minlength' });
      }
      validate(path.ConfirmPass, ({ value, valueOf }) => {
        const newPassword = valueOf(path.NewPassword);
        // If the new password is too short, its own field already shows an error.
        const isTooShort = !!newPassword && newPassword.length < minPasswordLength;
        return isTooShort || value() === newPassword
          ? undefined
          : { kind: 'different', message: `${labelPrefix}.NewPassword.EnteredPasswordsDoNotMatch` };
      });
    },
    { submission: { action: () => this.changePassword() } },
  );

  /** A space in a password is allowed, but the page shows a hint, because it can be a mistake. */
  protected hasBlank(password: string): boolean {
    return /\s/.test(password);
  }

  private async changePassword(): Promise<void> {
    const { common, values } = this;
    const passwords = this.changePasswordForm().value();
    const request = this.sendOnce(this.accountApi.changePassword(passwords), {
      findLostReply: () => this.checkNewPassword(passwords.NewPassword),
      message: 'sent.password.unanswered',
    });
    const { l, r } = await common.ask(request);
    if (!r) throw undefined;
    if (l) {
      common.keep('loginToken', l);
      values.loginToken = l;
    }
    this.changePasswordForm().value.set(emptyForm);
    if (this.isInFront()) common.populateAlert('', r, '', undefined, '');
    else common.showSuccessToast(r);
  }

  /** Called when the server's answer was lost: signing in shows whether the server has saved the new password. */
  private async checkNewPassword(Password: string): Promise<TextReply<'l' | 'r'> | undefined> {
    const { common, values } = this;
    const country = common.stored('CountryCode');
    const reply = await this.silentSignIn.signIn({
      Username: values.username ?? '',
      CountryCode: country && 'Value' in country ? diallingCode(country) : undefined,
      Password,
    });
    // If signing in also needs a one-time code, the reply has no customer id, and its token can't be used.
    const token = reply?.CustomerId === values.customerId ? reply.Token : '';
    return reply && { l: token, r: common.getLanguageResoureString('account.changepassword.done') };
  }
}
