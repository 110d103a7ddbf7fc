import { inject } from '@angular/core';
import { Router, type CanActivateChildFn } from '@angular/router';
import { topOverlay } from '../utility/overlays.ts';

/** The browser's back button closes an open question, sheet or modal before it leaves the page, as the phone's does. */
export const overlayFirst: CanActivateChildFn = async () => {
  if (inject(Router).currentNavigation()?.trigger !== 'popstate') return true;
  const top = topOverlay();
  await top?.dismiss(undefined, 'backdrop');
  return !top;
};
