import { DestroyRef, ElementRef, inject } from '@angular/core';
import { ActivatedRoute, Router, isActive } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from './stack.ts';

const exactPath = { paths: 'exact', matrixParams: 'exact', queryParams: 'ignored', fragment: 'ignored' } as const;

/**
 * Returns a function that tells whether the page or modal of the caller is still in front. It returns false as soon as
 * the customer taps something that opens another page or closes this one, even while this page is still visible. Check
 * it after an `await` before you navigate, ask a question or buy something; code that only shows data doesn't need it.
 */
export function inFront(): () => boolean {
  inject(ElementRef); // throws in a service that lives as long as the application, since it belongs to no page
  const lifetime = inject(DestroyRef);
  const stack = inject(Stack);
  const isShown = shownModal() ?? shownPage();
  return () => !lifetime.destroyed && !stack.isMoving && isShown();
}

function shownPage(): () => boolean {
  const router = inject(Router);
  return isActive(router.createUrlTree(['.'], { relativeTo: inject(ActivatedRoute) }), router, exactPath);
}

function shownModal(): (() => boolean) | undefined {
  const modal = inject(IonModalToken, { optional: true });
  if (!modal) return undefined;
  let isOpen = true;
  modal.addEventListener('ionModalWillDismiss', ({ target }) => (isOpen &&= target !== modal));
  return () => isOpen;
}
