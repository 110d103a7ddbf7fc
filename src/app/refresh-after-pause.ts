import { Attempt } from '../utility/messages/messages.ts';
import type { Stack } from '../utility/pages/stack.ts';

/** After this time the page's data may be outdated, for example the status of an order or a price. */
const staleAfterMs = 300_000;

interface IonicPage {
  ionViewWillEnter?(): void;
  ionViewWillLeave?(): void;
}

/**
 * Loads the data of the current page again when the customer returns to the application after some minutes. For that it
 * calls the page's functions for leaving and entering. It does nothing while a form or an order is being sent.
 */
export function refreshAfterPause(stack: Stack): void {
  let leftAt = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) {
      leftAt = Date.now();
    } else if (Date.now() - leftAt > staleAfterMs && !Attempt.running.size && stack.outlet?.isActivated) {
      const page = stack.outlet.component as IonicPage;
      page.ionViewWillLeave?.();
      page.ionViewWillEnter?.();
    }
  });
}
