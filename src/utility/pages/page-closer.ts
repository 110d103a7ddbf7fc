import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { inFront } from './in-front.ts';
import { Overlays, waitUntilDialogsClose } from './overlays.ts';
import { Stack } from './stack.ts';

/**
 * Returns a function that closes the current page, which can be a modal or have its own URL. A modal closes with the
 * answer. A page first closes an open dialog, because the step back would close only that, and then goes back. If there
 * is no page to go back to, the page at `fallbackPath` opens, or the application's first page. Nothing happens if the
 * customer has already left the page.
 */
export function pageCloser<Answer>(fallbackPath?: string): (answer?: Answer) => Promise<void> {
  const modal = inject(IonModalToken, { optional: true });
  const isInFront = inFront();
  const overlays = inject(Overlays);
  const stack = inject(Stack);
  return async (answer) => {
    if (modal) {
      await modal.dismiss(answer);
      return;
    }
    if (!isInFront()) return;
    overlays.closeOpenOverlays();
    await waitUntilDialogsClose();
    if (isInFront()) await stack.goBack(fallbackPath);
  };
}
