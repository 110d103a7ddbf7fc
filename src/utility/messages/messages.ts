/**
 * The state of the messages at the bottom of the page. `Toasts` shows them, but its code loads only after the first
 * screen, so it can't keep this state.
 */
export const messages = {
  count: 0, // the number of messages since the application started
  /** The newest message. Perhaps the customer has already closed it. */
  newest: undefined as { number: number; close(): void; moveAbove(bar: Element): void } | undefined,
};

/**
 * An action that the customer can try again. When the next try begins, the messages about the previous one disappear.
 */
export class Attempt {
  /** All actions started by `run` that have not ended yet, on any page. */
  static readonly running = new Set<Promise<unknown>>();
  /** The messages about the last try: their numbers are above `countBefore` and up to `countAfter`. */
  private ownMessageRange = { countBefore: 0, countAfter: 0 };

  async run<Result>(action: () => Promise<Result>): Promise<Result> {
    this.begin();
    const countBefore = messages.count;
    const attempt = action();
    Attempt.running.add(attempt);
    try {
      return await attempt;
    } finally {
      Attempt.running.delete(attempt);
      this.ownMessageRange = { countBefore, countAfter: messages.count };
    }
  }

  /**
   * Closes the messages about the previous try. Use `begin` and `end` instead of `run` if unrelated messages can appear
   * during the try: then only the message that `end` shows belongs to it.
   */
  begin(): void {
    const { countBefore, countAfter } = this.ownMessageRange;
    const message = messages.newest;
    if (message && message.number > countBefore && message.number <= countAfter) message.close();
  }

  end(showMessage: () => void): void {
    const countBefore = messages.count;
    showMessage();
    this.ownMessageRange = { countBefore, countAfter: messages.count };
  }
}
