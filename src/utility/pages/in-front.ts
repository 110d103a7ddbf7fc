import { DestroyRef, ElementRef, inject } from '@angular/core';
import { ActivatedRoute, Router, isActive } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from './stack.ts';

const matchOptions = { paths: 'exact', matrixParams: 'exact', queryParams: 'ignored', fragment: 'ignored' } as const;

/**
 * Returns a function that tells whether the page or modal of the caller is still in front. It returns false as soon as
 * the customer taps something that opens another page or closes this one, even while this page is still visible. Check
 * it after an `await` before you navigate, ask a question or buy something; code that only shows data doesn't need it.
 * A page or modal that is only covered by another modal counts as in front.
 */
export function inFront(): () => boolean {
  inject(ElementRef); // throws an error in a global service, because that belongs to no page
  const lifetime = inject(DestroyRef);
  const stack = inject(Stack);
  const isShown = createModalCheck() ?? createPageCheck();
  return () => !lifetime.destroyed && !stack.isChangingPage && isShown();
}

function createPageCheck(): () => boolean {
  const router = inject(Router);
  return isActive(router.createUrlTree(['.'], { relativeTo: inject(ActivatedRoute) }), router, matchOptions);
}

function createModalCheck(): (() => boolean) | undefined {
  const modal = inject(IonModalToken, { optional: true });
  if (!modal) return undefined;
  let isOpen = true;
  modal.addEventListener('ionModalWillDismiss', ({ target }) => (isOpen &&= target !== modal));
  return () => isOpen;
}
