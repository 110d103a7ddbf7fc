import { inject } from '@angular/core';
import { Router, type CanActivateChildFn } from '@angular/router';
import { PendingOverlays } from '../utility/pages/pending-overlays.ts';
import { closeTopOverlay } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';

/** Makes the browser's back button close an open dialog, sheet or menu instead of leaving the page, as on a phone. */
export const closeOverlayFirst: CanActivateChildFn = async (_route, { url }) => {
  if (inject(Router).currentNavigation()?.trigger !== 'popstate') return true;
  const stack = inject(Stack);
  const closing = closeTopOverlay() ?? inject(PendingOverlays).cancelAll();
  if (!closing) return url === '/' ? leaveSite() : true;
  stack.stayOnPage();
  await closing;
  return false;
};

/**
 * Leaves the site with a further step back, because the history entry before the first page is the root URL, which
 * shows nothing. If there is no other site in the history, the current page stays open.
 */
function leaveSite(): Promise<boolean> {
  history.back();
  return new Promise((resolve) => {
    const stay = () => resolve(false);
    const timer = setTimeout(stay, 1000);
    addEventListener('beforeunload', () => clearTimeout(timer), { once: true });
    addEventListener('pageshow', stay, { once: true }); // the customer has returned from the other site
  });
}
