import { Attempt } from '../utility/messages/messages.ts';
import type { Stack } from '../utility/pages/stack.ts';

/** By then an order has moved on, a price has changed, a new day has begun. */
const staleAfterMs = 300_000;

interface View {
  ionViewWillEnter?(): void;
  ionViewWillLeave?(): void;
}

/**
 * Whoever comes back to the application after a while finds the page in front as if another one had covered it: it shows
 * what there is now. Where something is being sent, nothing moves.
 */
export function refreshOnReturn(stack: Stack): void {
  let left = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) {
      left = Date.now();
    } else if (Date.now() - left > staleAfterMs && !Attempt.running.size && stack.outlet?.isActivated) {
      const page = stack.outlet.component as View;
      page.ionViewWillLeave?.();
      page.ionViewWillEnter?.();
    }
  });
}
