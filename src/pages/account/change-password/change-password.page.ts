import { Component, inject, signal } from '@angular/core';
import { form, minLength, required, validate } from '@angular/forms/signals';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PasswordChange } from '../../../records/account.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { untilAnswered } from '../../../utility/asking/until-answered.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';

const labels = 'Account.ChangePassword.Fields';
const fewest = 6;
const empty: PasswordChange = { OldPassword: '', NewPassword: '', ConfirmPass: '' };

@Component({
  selector: 'app-change-password',
  templateUrl: './change-password.page.html',
  imports: [KIT, SHARED],
})
export class ChangePasswordPage {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);

  protected readonly picture = inject(ThemeService).GetImage('change-password');
  protected readonly fields = [
    { name: 'OldPassword', label: `${labels}.OldPassword`, autocomplete: 'current-password' },
    { name: 'NewPassword', label: `${labels}.NewPassword`, autocomplete: 'new-password' },
    { name: 'ConfirmPass', label: `${labels}.ConfirmNewPassword`, autocomplete: 'new-password' },
  ] as const;

  protected readonly changePasswordForm = form(
    signal(empty),
    (path) => {
      required(path.OldPassword, { message: `${labels}.OldPassword.Required` });
      required(path.NewPassword, { message: `${labels}.NewPassword.Required` });
      required(path.ConfirmPass, { message: `${labels}.ConfirmPassword.Required` });
      for (const field of [path.OldPassword, path.NewPassword, path.ConfirmPass]) {
        minLength(field, fewest, { message: 'Account.ChangePassword.Minlength' });
      }
      validate(path.ConfirmPass, ({ value, valueOf }) => {
        const wanted = valueOf(path.NewPassword);
        const isTooShort = !!wanted && wanted.length < fewest; // which is said already
        return isTooShort || value() === wanted
          ? undefined
          : { kind: 'different', message: `${labels}.NewPassword.EnteredPasswordsDoNotMatch` };
      });
    },
    { submission: { action: () => this.change() } },
  );

  /** Allowed, but easily typed by mistake where nobody sees it. */
  protected hasBlank(password: string): boolean {
    return /\s/.test(password);
  }

  private async change(): Promise<void> {
    const { common, values } = this;
    const request = this.accountApi.changePassword(this.changePasswordForm().value());
    const { l, r } = await common.ask(request.pipe(untilAnswered()));
    if (!r) throw undefined;
    if (l) {
      common.keep('loginToken', l);
      values.loginToken = l;
    }
    this.changePasswordForm().value.set(empty);
    if (this.isInFront()) common.populateAlert('', r, '', undefined, '');
    else common.showSuccessToast(r);
  }
}
