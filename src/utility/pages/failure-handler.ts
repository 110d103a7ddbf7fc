import { inject } from '@angular/core';
import { isHandled, listedTexts } from '../asking/failures.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from './in-front.ts';
import { pageCloser } from './page-closer.ts';

/**
 * Returns a function that tells the customer why a step of an order or a booking has failed. If the server lists the
 * reasons under "Error", the customer can't correct anything on this page, so the function also goes back one page.
 * Pass `isStuck` if the page is useless without the step: then the function goes back after any failure.
 */
export function failureHandler(): (failure: unknown, isStuck?: boolean) => Promise<void> {
  const common = inject(CommonUtility);
  const goBack = pageCloser();
  const isInFront = inFront();
  return async (failure, isStuck = false) => {
    if (isHandled(failure) || !isInFront()) return;
    common.showFailure(failure);
    if (isStuck || listedTexts(failure, 'Error').length) await goBack();
  };
}
