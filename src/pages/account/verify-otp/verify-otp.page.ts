import { Component, computed, inject, input, signal, viewChild, type OnDestroy, type OnInit } from '@angular/core';
import { addIcons } from 'ionicons';
import { timerOutline } from 'ionicons/icons';
import { UserRegistrationType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerSettings, OtpModel } from '../../../records/account.ts';
import { AccountApi } from '../../../services/server/account-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { CodeFieldComponent, codeLength } from '../code-field.component.ts';

addIcons({ timerOutline });

const maxResends = 4;

/**
 * Asks for the one-time code that the server has sent, and stores it in the `otp` field of `otpModel`. The server
 * checks the code later, with the request that needs it. If the page is opened by its URL, there is no `otpModel`.
 */
@Component({
  selector: 'app-verify-otp',
  templateUrl: './verify-otp.page.html',
  styleUrl: './verify-otp.page.css',
  imports: [CodeFieldComponent, IONIC, SHARED],
})
export class VerifyOtpPage implements OnInit, OnDestroy {
  readonly otpModel = input<OtpModel>();
  readonly customerSettings = input<Partial<CustomerSettings>>();

  private readonly accountApi = inject(AccountApi);
  private readonly close = pageCloser<false | { verified: boolean }>();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly values = inject(AppVariables);

  private readonly codeField = viewChild(CodeFieldComponent);
  private readonly resending = new Busy();
  private readonly verifying = new Attempt();
  protected readonly enteredOTP = signal('');
  private isCount = 0; // how often the customer has asked for a new code
  private timer?: ReturnType<typeof setInterval>;

  /** The seconds until the code expires; undefined until the timer's first tick. */
  private readonly secondsLeft = signal<number | undefined>(undefined);
  /** Whether the code has expired. */
  protected readonly hidevalue = computed(() => this.secondsLeft() === 0);
  protected readonly countdown = computed(() => {
    const secondsLeft = this.secondsLeft();
    const twoDigits = (part: number) => String(Math.floor(part)).padStart(2, '0');
    return secondsLeft ? `${twoDigits(secondsLeft / 60)}:${twoDigits(secondsLeft % 60)}` : '';
  });

  protected readonly destination = computed(() => {
    const { email, mobileNumber, countryCode } = this.otpModel() ?? {};
    switch (this.customerSettings()?.UserRegistrationType) {
      case UserRegistrationType.MobileNumber:
        return countryCode ? `+${countryCode}-${mobileNumber}` : (mobileNumber ?? '');
      case UserRegistrationType.Standard:
        return email ?? '';
      default:
        return '';
    }
  });

  ionViewDidEnter(): void {
    this.codeField()?.focus();
  }

  ngOnInit(): void {
    if (this.otpModel()) this.startCountdown();
  }

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }

  private startCountdown(): void {
    clearInterval(this.timer);
    const expiresAtMs = Date.now() + (this.values.OtpTimeoutInSeconds + 1) * 1000;
    this.secondsLeft.set(undefined);
    this.timer = setInterval(() => {
      this.secondsLeft.set(Math.max(0, Math.round((expiresAtMs - Date.now()) / 1000)));
      if (this.hidevalue()) clearInterval(this.timer);
    }, 1000);
  }

  protected verify(): Promise<void> {
    return this.verifying.run(() => this.returnCode());
  }

  private async returnCode(): Promise<void> {
    const code = this.enteredOTP();
    const errorLabel = !code
      ? 'account.login.fields.otp.required'
      : code.length < codeLength
        ? 'account.login.entervalidotp'
        : this.hidevalue()
          ? 'account.login.fields.otp.expired'
          : undefined;
    if (errorLabel) return this.common.showErrorToast(this.common.getLanguageResoureString(errorLabel));
    const model = this.otpModel();
    if (model) model.otp = code;
    await this.close({ verified: true });
  }

  protected resend(): Promise<void> {
    return this.resending.run(async () => {
      const model = this.otpModel();
      if (!model) return;
      const { common } = this;
      if (++this.isCount > maxResends) {
        return common.showErrorToast(common.getLanguageResoureString('account.login.fields.otp.error.msg'));
      }
      this.enteredOTP.set('');
      try {
        await common.ask(this.accountApi.getGenratedOTP(model));
        if (!this.isInFront()) return;
        common.showSuccessToast(common.getLanguageResoureString('verifyOTP.otp.resend.Success'));
        this.startCountdown();
        this.codeField()?.focus();
      } catch (failure) {
        if (!this.isInFront()) return;
        if (isRefusal(failure)) void this.close(false); // the server would refuse a further request, too
        common.showFailure(failure);
      }
    });
  }

  protected cancel(): void {
    void this.close({ verified: false });
  }
}
