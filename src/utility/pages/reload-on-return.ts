import { Attempt } from '../messages/messages.ts';

/**
 * Returns a function for a page's `ionViewWillEnter`. It loads the page's data again when the customer comes back to
 * the page. If another page is still sending a form or an order then, it loads the data once more when that has ended.
 */
export function reloadOnReturn(reload: () => unknown): () => Promise<void> {
  let isOpen = false;
  return async () => {
    const unfinished = [...Attempt.running];
    if (isOpen) void reload(); // a new page has just loaded its data itself
    isOpen = true;
    if (!unfinished.length) return;
    await Promise.allSettled(unfinished);
    void reload();
  };
}
