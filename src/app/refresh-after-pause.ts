import { Attempt } from '../utility/messages/messages.ts';
import type { Stack } from '../utility/pages/stack.ts';

/**
 * After this time in the background, the page's data can be outdated, for example a price or the status of an order.
 */
const staleAfterMs = 300_000;

interface IonicPage {
  ionViewWillEnter?(): void;
  ionViewWillLeave?(): void;
}

/**
 * Makes the current page load its data again when the customer returns to the application after more than five minutes:
 * pages do this in `ionViewWillEnter`. Nothing happens while an order or a form is being sent.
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
