import { inject } from '@angular/core';
import { Router, type CanActivateChildFn } from '@angular/router';
import { closeTop } from '../utility/overlays.ts';

/**
 * The last step back from a page without an address of its own. It lands one page too far, because such a page shares
 * the history's entry with the page beneath; the router then takes the step back, and that ends the page or not.
 */
let step: { endsPage: boolean; takenBackBy?: number } | undefined;

/** The browser's back button closes an open question, sheet or menu before it leaves the page, as the phone's does. */
export const overlayFirst: CanActivateChildFn = async (_route, { url }) => {
  const navigation = inject(Router).currentNavigation();
  if (navigation?.trigger !== 'popstate') return true;
  if (step && (step.takenBackBy ??= navigation.id) === navigation.id) return step.endsPage;
  const closing = closeTop();
  await closing;
  const endsPage = !closing;
  if (navigation.previousNavigation?.extras.skipLocationChange) {
    step = { endsPage };
    return false;
  }
  return endsPage && url === '/' ? leaveSite() : endsPage;
};

/** Below the first page lies the root address, which shows nothing. */
function leaveSite(): Promise<never> {
  history.back();
  return new Promise(() => undefined);
}
