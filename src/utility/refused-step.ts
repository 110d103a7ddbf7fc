import { DestroyRef, inject } from '@angular/core';
import { CommonUtility } from './common-utility.ts';
import { isAnswered, listed } from './failures.ts';
import { Stack } from './stack.ts';

/** Goes one page back, unless the customer has left the page meanwhile. */
export function stepBack(): () => Promise<void> {
  const stack = inject(Stack);
  let isLeft = false;
  inject(DestroyRef).onDestroy(() => (isLeft = true));
  return async () => {
    if (!isLeft) await stack.goBack();
  };
}

/**
 * What a failed step on the way to an order does: it says why. Reasons that the server lists can't be mended on this
 * page, so that it goes back; `isStuck` tells that there is nothing else to do on it either.
 */
export function refusedStep(): (failure: unknown, isStuck?: boolean) => Promise<void> {
  const common = inject(CommonUtility);
  const goBack = stepBack();
  return async (failure, isStuck = false) => {
    if (isAnswered(failure)) return;
    common.showFailure(failure);
    if (isStuck || listed(failure, 'Error').length) await goBack();
  };
}
