import { inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { isMissingCode } from '../utility/asking/failures.ts';
import { Busy } from '../utility/busy.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { hasNewVersion, offerNewVersion } from './new-version.ts';

/**
 * Tells the customer why a page or modal can't open if its code fails to load: either the device is offline, or the
 * site has a new version and the old code is gone.
 */
export function explainMissingCode(): void {
  const common = inject(CommonUtility);
  const values = inject(AppVariables);
  const explaining = new Busy();
  addEventListener('unhandledrejection', ({ reason }) => {
    if (isMissingCode(reason)) void explaining.run(explain);
  });

  async function explain(): Promise<void> {
    const isOld = await hasNewVersion();
    if (isOld) offerNewVersion();
    else if (isOld === undefined) common.showInformativeToast(values.NoInternetMsg);
    else common.showFailure(undefined);
  }
}
