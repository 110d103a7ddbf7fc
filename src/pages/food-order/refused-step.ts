import { inject } from '@angular/core';
import { CommonUtility } from '../../utility/common-utility.ts';
import { isAnswered, listed } from '../../utility/failures.ts';
import { Stack } from '../../utility/stack.ts';

/**
 * What a failed step on the way to an order does: it says why. Reasons that the server lists can't be mended on this
 * page, so that it goes back; `isStuck` tells that there is nothing else to do on it either.
 */
export function refusedStep(): (failure: unknown, isStuck?: boolean) => Promise<void> {
  const common = inject(CommonUtility);
  const stack = inject(Stack);
  return async (failure, isStuck = false) => {
    if (isAnswered(failure)) return;
    common.showFailure(failure);
    if (isStuck || listed(failure, 'Error').length) await stack.goBack();
  };
}
