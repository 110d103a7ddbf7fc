import { inject } from '@angular/core';
import { Router, type CanActivateChildFn } from '@angular/router';
import { Openings } from '../utility/pages/openings.ts';
import { closeTopOverlay } from '../utility/pages/overlays.ts';
import { Stack } from '../utility/pages/stack.ts';

/** The browser's back button closes an open question, sheet or menu before it leaves the page, as the phone's does. */
export const closeOverlayFirst: CanActivateChildFn = async (_route, { url }) => {
  if (inject(Router).currentNavigation()?.trigger !== 'popstate') return true;
  const stack = inject(Stack);
  const closing = closeTopOverlay() ?? inject(Openings).cancelAll();
  if (!closing) return url === '/' ? leaveSite() : true;
  stack.stayOnPage();
  await closing;
  return false;
};

/** Below the first page lies the root address, which shows nothing. Where no other site lies below that, the page stays. */
function leaveSite(): Promise<boolean> {
  history.back();
  return new Promise((resolve) => {
    const stay = () => resolve(false);
    const timer = setTimeout(stay, 1000);
    addEventListener('beforeunload', () => clearTimeout(timer), { once: true });
    addEventListener('pageshow', stay, { once: true }); // the customer has come back
  });
}
