import { Attempt } from '../messages/messages.ts';

/**
 * A page's `ionViewWillEnter` that reads again what the page shows: when it is uncovered, and when what was sent on the
 * page before has been answered. Until then whoever went back at once finds things as they were.
 */
export function whenUncovered(read: () => unknown): () => Promise<void> {
  let isOpen = false;
  return async () => {
    const sent = [...Attempt.running];
    if (isOpen) void read(); // a new page has just asked by itself
    isOpen = true;
    if (!sent.length) return;
    await Promise.allSettled(sent);
    void read();
  };
}
