import { inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { isCodeNotLoaded } from '../utility/asking/failures.ts';
import { Busy } from '../utility/busy.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { hasNewVersion, offerNewVersion } from './new-version.ts';

/**
 * Tells the customer if the code of a page or modal fails to load. If the reason is a new version of the site, which no
 * longer contains the old code, the customer can load the new version.
 */
export function explainMissingCode(): void {
  const common = inject(CommonUtility);
  const values = inject(AppVariables);
  const explaining = new Busy();
  addEventListener('unhandledrejection', ({ reason }) => {
    if (isCodeNotLoaded(reason)) void explaining.run(explain);
  });

  async function explain(): Promise<void> {
    const isNewVersionAvailable = await hasNewVersion();
    if (isNewVersionAvailable) offerNewVersion();
    else if (isNewVersionAvailable === undefined) common.showInformativeToast(values.NoInternetMsg);
    else common.showFailure(undefined);
  }
}
