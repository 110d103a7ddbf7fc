import { inject } from '@angular/core';
import { isHandled, listedTexts } from '../asking/failures.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from './in-front.ts';
import { Stack } from './stack.ts';

/** Goes one page back, unless the customer has left the page meanwhile. */
export function goBackIfInFront(): () => Promise<void> {
  const isInFront = inFront();
  const stack = inject(Stack);
  return async () => {
    if (isInFront()) await stack.goBack();
  };
}

/**
 * What a failed step on the way to an order does: it says why. Reasons that the server lists can't be mended on this
 * page, so that it goes back; `isStuck` tells that there is nothing else to do on it either.
 */
export function failureHandler(): (failure: unknown, isStuck?: boolean) => Promise<void> {
  const common = inject(CommonUtility);
  const isInFront = inFront();
  const stack = inject(Stack);
  return async (failure, isStuck = false) => {
    if (isHandled(failure) || !isInFront()) return;
    common.showFailure(failure);
    if (isStuck || listedTexts(failure, 'Error').length) await stack.goBack();
  };
}
