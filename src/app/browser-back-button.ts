import { inject } from '@angular/core';
import { Router, type CanActivateChildFn } from '@angular/router';
import { PendingOverlays } from '../utility/pages/pending-overlays.ts';
import { closeTopOverlay } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';

/** Makes the browser's back button close an open dialog, list or menu instead of leaving the page, as on a phone. */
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
 * The customer has stepped back from the first page to the root URL, which shows nothing. This goes back once more, to
 * the site that was open before. If there is none, the current page stays open.
 */
function leaveSite(): Promise<boolean> {
  history.back();
  return new Promise((resolve) => {
    const stayOnPage = () => resolve(false);
    const timer = setTimeout(stayOnPage, 1000);
    addEventListener('beforeunload', () => clearTimeout(timer), { once: true });
    addEventListener('pageshow', stayOnPage, { once: true }); // the customer has returned from the other site
  });
}
