import { Attempt } from '../messages/messages.ts';

/**
 * Returns an `ionViewWillEnter` that loads the data of a page again when the customer comes back to it. If another page
 * has sent something that isn't answered yet, the data is loaded once more after the answer, since it may have changed.
 */
export function reloadOnReturn(reload: () => unknown): () => Promise<void> {
  let isOpen = false;
  return async () => {
    const running = [...Attempt.running];
    if (isOpen) void reload(); // a new page has just loaded its data itself
    isOpen = true;
    if (!running.length) return;
    await Promise.allSettled(running);
    void reload();
  };
}
