import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { inFront } from './in-front.ts';
import { Stack } from './stack.ts';

/**
 * Returns the function that closes a page that can open as a modal or at its own URL. A modal closes with the answer; a
 * page goes back. If there is no page to go back to, `instead` opens, or the first page if `instead` is missing.
 * Nothing happens if the customer has already left the page.
 */
export function pageCloser<Answer>(instead?: string): (answer?: Answer) => Promise<void> {
  const modal = inject(IonModalToken, { optional: true });
  const isInFront = inFront();
  const stack = inject(Stack);
  return async (answer) => {
    if (modal) await modal.dismiss(answer);
    else if (isInFront()) await stack.goBack(instead);
  };
}
