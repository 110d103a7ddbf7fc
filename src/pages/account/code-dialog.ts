import { inject } from '@angular/core';
import type { CustomerSettings, OtpModel } from '../../records/account.ts';
import { SignInApi } from '../../services/server/sign-in-api.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { loadNow } from '../../utility/pages/load-code.ts';

/**
 * Returns a function that asks the server to send a one-time code, and then asks the customer to type it. That
 * function returns the code, or undefined if the customer cancels or leaves the page.
 */
export function codeAsker(): (
  otpModel: OtpModel,
  customerSettings: Partial<CustomerSettings>,
) => Promise<string | undefined> {
  const api = inject(SignInApi);
  const common = inject(CommonUtility);
  const dialogs = inject(Dialogs);
  const isInFront = inFront();
  return async (otpModel, customerSettings) => {
    await common.ask(api.getGenratedOTP(otpModel));
    if (!isInFront()) return undefined;
    const component = loadNow(async () => (await import('./verify-otp/verify-otp.page.ts')).VerifyOtpPage);
    const answer = await dialogs.open<{ verified: boolean }>(
      component,
      { otpModel, customerSettings },
      { cssClass: 'verify-otp-model', showBackdrop: false, backdropDismiss: false },
    );
    return answer?.verified && isInFront() ? otpModel.otp : undefined;
  };
}
