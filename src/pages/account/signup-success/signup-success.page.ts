import { Component, computed, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import type { RegistrationResult } from '../../../records/account.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { SignInOptions } from '../sign-in/sign-in-options.ts';
import { SignInFlow } from '../sign-in/sign-in-flow.ts';

/**
 * Shows the data of a new registration, which the navigation state contains. If nobody is signed in yet, the button
 * signs the customer in.
 */
@Component({
  selector: 'app-signup-success',
  templateUrl: './signup-success.page.html',
  imports: [IONIC, SHARED, ThanksComponent],
  providers: [SignInFlow, SignInOptions],
})
export class SignupSuccessPage {
  private readonly signInFlow = inject(SignInFlow);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  private readonly state = navigationState<{ registrationResult?: string }>();

  protected readonly apiCallInProgress = this.signInFlow.isLoginReqSent;
  protected readonly registrationResult = computed(
    () => JSON.parse(this.state()?.registrationResult ?? '{}') as Partial<RegistrationResult>,
  );
  protected readonly memberNameAndId = computed(() => {
    const { MemberId = '', MemberName = '' } = this.registrationResult();
    return `${MemberName} [${MemberId}]`;
  });
  protected readonly rows = computed(() => {
    const result = this.registrationResult();
    const hasUserName = result.UsernamesEnabled || result.UsernamesasMembernoEnabled;
    const rows: [boolean | undefined, string, string | undefined][] = [
      [hasUserName, 'Account.Fields.Username', result.Username],
      [result.SponsorEnabled, 'Account.Fields.Sponsor', result.Sponsor],
      [result.AdjustedEnabled && result.PositionEnabled, 'Account.Fields.Adjusted', result.Adjusted],
      [result.PositionEnabled, 'Account.Fields.Position', result.Position],
    ];
    return rows.filter(([isShown]) => isShown).map(([, label, text]) => ({ label, text }));
  });

  protected async continue(): Promise<void> {
    if (this.values.isLogin) {
      await this.stack.replacePage(this.values.CustomerAppOnAppInitFirstPagePath);
      return;
    }
    const { LoginPassword = '', Username = '' } = this.registrationResult();
    await this.signInFlow.loginObject(Username, LoginPassword);
  }
}
