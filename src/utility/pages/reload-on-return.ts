import { Attempt } from '../messages/messages.ts';

/**
 * Returns a function for a page's `ionViewWillEnter`. It loads the page's data again when the customer comes back to
 * the page. If another page is still sending a form or an order then, it loads the data once more when that has ended.
 */
export function reloadOnReturn(reload: () => unknown): () => Promise<void> {
  let wasOpened = false;
  return async () => {
    const runningAttempts = [...Attempt.running];
    if (wasOpened) void reload(); // not at the first opening: the page then loads its data itself
    wasOpened = true;
    if (!runningAttempts.length) return;
    await Promise.allSettled(runningAttempts);
    void reload();
  };
}
