import { inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { isMissingCode } from '../utility/asking/failures.ts';
import { Busy } from '../utility/busy.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { hasNewVersion, offerNewVersion } from './new-version.ts';

/**
 * What has not been loaded yet can't open just then. Whoever has tapped for it hears why: without a connection, or
 * because the site has a new version, in which the old one's code is gone.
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
