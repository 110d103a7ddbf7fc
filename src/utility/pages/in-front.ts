import { DestroyRef, ElementRef, inject } from '@angular/core';
import { ActivatedRoute, Router, isActive } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from './stack.ts';

const exactly = { paths: 'exact', matrixParams: 'exact', queryParams: 'ignored', fragment: 'ignored' } as const;

/**
 * Whether the page or modal that this belongs to is still in front. It is not from the tap on with which the customer
 * leaves or covers it, long before it is gone. Whoever navigates, asks or buys after an `await` asks this first; whoever
 * only shows data does not.
 */
export function inFront(): () => boolean {
  inject(ElementRef); // there is none in a service of the whole run, which belongs to no page
  const lifetime = inject(DestroyRef);
  const stack = inject(Stack);
  const isShown = shownModal() ?? shownPage();
  return () => !lifetime.destroyed && !stack.isMoving && isShown();
}

function shownPage(): () => boolean {
  const router = inject(Router);
  return isActive(router.createUrlTree(['.'], { relativeTo: inject(ActivatedRoute) }), router, exactly);
}

function shownModal(): (() => boolean) | undefined {
  const modal = inject(IonModalToken, { optional: true });
  if (!modal) return undefined;
  let isOpen = true;
  modal.addEventListener('ionModalWillDismiss', ({ target }) => (isOpen &&= target !== modal));
  return () => isOpen;
}
