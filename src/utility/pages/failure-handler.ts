import { inject } from '@angular/core';
import { isHandled, listedTexts } from '../asking/failures.ts';
import { CommonUtility } from '../common-utility.ts';
import { inFront } from './in-front.ts';
import { Overlays, waitUntilDialogsClose } from './overlays.ts';
import { Stack } from './stack.ts';

/**
 * Returns a function that goes one page back, but only if the caller's page is still in front. It closes an open dialog
 * first, because the step back would close only that.
 */
export function backNavigator(): () => Promise<void> {
  const isInFront = inFront();
  const overlays = inject(Overlays);
  const stack = inject(Stack);
  return async () => {
    if (!isInFront()) return;
    overlays.closeOpenOverlays();
    await waitUntilDialogsClose();
    if (isInFront()) await stack.goBack();
  };
}

/**
 * Returns a function that tells the customer why a step of an order or a booking has failed. If the server lists the
 * reasons under "Error", the customer can't correct anything on this page, so the function also goes back one page.
 * Pass `isStuck` if the page is useless without the step: then the function goes back after any failure.
 */
export function failureHandler(): (failure: unknown, isStuck?: boolean) => Promise<void> {
  const common = inject(CommonUtility);
  const goBack = backNavigator();
  const isInFront = inFront();
  return async (failure, isStuck = false) => {
    if (isHandled(failure) || !isInFront()) return;
    common.showFailure(failure);
    if (isStuck || listedTexts(failure, 'Error').length) await goBack();
  };
}
