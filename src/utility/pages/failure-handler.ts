import { inject } from '@angular/core';
import { isHandled, listedTexts } from '../asking/failures.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from './in-front.ts';
import { Stack } from './stack.ts';

/** Returns a function that goes one page back, unless the customer has already left the page. */
export function goBackIfInFront(): () => Promise<void> {
  const isInFront = inFront();
  const stack = inject(Stack);
  return async () => {
    if (isInFront()) await stack.goBack();
  };
}

/**
 * Returns a function that handles a failed step of an order or a booking. It shows the reason. If the server lists its
 * reasons under "Error", the customer can't correct anything on this page, so it goes back one page as well. Pass
 * `isStuck` to go back after any failure, because the page is useless without the step.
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
