import { ElementRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { inFront } from './in-front.ts';
import { Overlays, waitUntilDialogsClose } from './overlays.ts';
import { Stack } from './stack.ts';

/**
 * Returns a function that opens the page with the result of a purchase. `purchasePages` lists the pages of the purchase
 * in their order, beginning with the cart. The result replaces these pages, so that the customer can't step back into a
 * finished purchase. Without a list, it replaces only the current page. If the customer has opened another page since
 * the purchase was sent, the result opens above that page.
 */
export function resultOpener(
  purchasePages: readonly string[] = [],
): (path: string, state?: object, queryParams?: Record<string, string | number>) => Promise<void> {
  const isInFront = inFront();
  const navigation = inject(NavController);
  const overlays = inject(Overlays);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const router = inject(Router);
  const stack = inject(Stack);
  return async (path, state, queryParams) => {
    await stack.waitForOpeningPage();
    const replacedPageCount = purchasePages.indexOf(router.url) + 1;
    if (replacedPageCount || isInFront()) {
      overlays.closeOpenOverlays();
      if (await stack.tryToReplacePage(path, state, queryParams, replacedPageCount || 1)) return;
      await stack.waitForOpeningPage(); // the customer has gone back at the same moment
    }
    await waitUntilDialogsClose(); // a question that is open on the customer's current page comes first
    page.addEventListener('ionViewWillEnter', () => void stack.goBack(), { once: true }); // skips the finished purchase
    await navigation.navigateForward(path, { state, queryParams });
  };
}
