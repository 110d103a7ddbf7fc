import { inject } from '@angular/core';
import { Router, type CanActivateChildFn } from '@angular/router';
import { topOverlay } from '../utility/overlays.ts';
import { Stack } from '../utility/stack.ts';

/**
 * The browser's back button closes an open question, sheet or modal before it leaves the page, as the phone's does. It
 * also ends a page without an address of its own, where the browser's history would skip the page beneath as well.
 */
export const overlayFirst: CanActivateChildFn = async () => {
  const router = inject(Router);
  const stack = inject(Stack);
  if (router.currentNavigation()?.trigger !== 'popstate') return true;
  const top = topOverlay();
  await top?.dismiss(undefined, 'backdrop');
  if (top) return false;
  const hasAddress = !router.lastSuccessfulNavigation()?.extras.skipLocationChange;
  if (hasAddress || !stack.outlet?.canGoBack()) return true;
  setTimeout(() => void stack.outlet?.pop());
  return false;
};
