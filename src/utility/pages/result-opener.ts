import { ElementRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { inFront } from './in-front.ts';
import { Overlays, waitForDialogs } from './overlays.ts';
import { Stack } from './stack.ts';

/**
 * Opens what has become of a purchase that is on its way. It takes the place of the page that sent it, or of all pages
 * of the `purchase`, in their order from the cart on, also for those who are back on one of them. Whoever has gone on
 * meanwhile has to see it, too, but finds what they were at below it, and nobody steps back into the purchase.
 */
export function resultOpener(
  purchase: readonly string[] = [],
): (path: string, state?: object, queryParams?: Record<string, string | number>) => Promise<void> {
  const isInFront = inFront();
  const navigation = inject(NavController);
  const overlays = inject(Overlays);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const router = inject(Router);
  const stack = inject(Stack);
  return async (path, state, queryParams) => {
    await stack.waitForArrival();
    const pages = purchase.indexOf(router.url) + 1;
    if (pages || isInFront()) {
      overlays.closeOpenOverlays();
      return stack.replacePage(path, state, queryParams, pages || 1);
    }
    await waitForDialogs(); // questions of the page that they are on now
    page.addEventListener('ionViewWillEnter', () => void stack.goBack(), { once: true });
    await navigation.navigateForward(path, { state, queryParams });
  };
}
