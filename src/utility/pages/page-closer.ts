import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { inFront } from './in-front.ts';
import { Stack } from './stack.ts';

/**
 * Returns a function that closes the current page, which can be a modal or have its own URL. A modal closes with the
 * answer; a page goes back. If there is no page to go back to, the page at `fallbackPath` opens, or the application's
 * first page. Nothing happens if the customer has already left the page.
 */
export function pageCloser<Answer>(fallbackPath?: string): (answer?: Answer) => Promise<void> {
  const modal = inject(IonModalToken, { optional: true });
  const isInFront = inFront();
  const stack = inject(Stack);
  return async (answer) => {
    if (modal) await modal.dismiss(answer);
    else if (isInFront()) await stack.goBack(fallbackPath);
  };
}
