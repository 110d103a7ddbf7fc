import { Attempt } from '../utility/messages/messages.ts';
import type { Stack } from '../utility/pages/stack.ts';

/**
 * After this time in the background, the page's data can be outdated, for example a price or the status of an order.
 */
const staleAfterMs = 300_000;

interface IonicPage {
  ionViewWillLeave?(): void;
  ionViewWillEnter?(): void;
  ionViewDidEnter?(): void;
  /** Only the page with the tabs has this property: the page that it shows in the current tab. */
  shownPage?: IonicPage;
}

/**
 * Makes the current page load its data again when the customer returns to the application after more than five minutes:
 * pages do this in `ionViewWillEnter`. What the customer has typed or opened there must stay, so a page that begins every
 * visit anew clears this in `ionViewDidLeave`, which isn't called here. Nothing happens while an order or a form is being
 * sent.
 */
export function refreshAfterPause(stack: Stack): void {
  let leftAt = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) {
      leftAt = Date.now();
    } else if (Date.now() - leftAt > staleAfterMs && !Attempt.running.size && stack.outlet?.isActivated) {
      const outermostPage = stack.outlet.component as IonicPage;
      const page = outermostPage.shownPage ?? outermostPage;
      page.ionViewWillLeave?.();
      page.ionViewWillEnter?.();
      page.ionViewDidEnter?.();
    }
  });
}
