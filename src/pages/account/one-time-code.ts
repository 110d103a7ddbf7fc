import { Service, inject } from '@angular/core';
import type { CustomerSettings, OtpModel } from '../../records/account.ts';
import { AccountApi } from '../../services/account-api.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/dialogs.ts';

@Service()
export class OneTimeCode {
  private readonly accountApi = inject(AccountApi);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /** Has a code sent, and gives what the customer types; undefined when the customer gives up. */
  async ask(otpModel: OtpModel, customerSettings: Partial<CustomerSettings>): Promise<string | undefined> {
    await this.common.ask(this.accountApi.getGenratedOTP(otpModel));
    const { VerifyOtpPage } = await import('./verify-otp/verify-otp.page.ts');
    const answer = await this.dialogs.open<{ verified: boolean }>(
      VerifyOtpPage,
      { otpModel, customerSettings },
      { cssClass: 'verify-otp-model', showBackdrop: false, backdropDismiss: false },
    );
    return answer?.verified ? otpModel.otp : undefined;
  }
}
