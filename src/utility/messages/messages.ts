/** What has been said at the foot of the page, by number. The toasts themselves are no part of the start. */
export const messages = {
  /** How many there have been. */
  count: 0,
  /** The one that stands there. */
  shown: undefined as { number: number; close(): void } | undefined,
};

/** Something that can be tried again: what was said about the last try goes when the next one begins. */
export class Attempt {
  /** Those that have not ended yet, on whichever page. */
  static readonly running = new Set<Promise<unknown>>();
  private said = { after: 0, until: 0 };

  async run<Result>(action: () => Promise<Result>): Promise<Result> {
    this.begin();
    const after = messages.count;
    const attempt = action();
    Attempt.running.add(attempt);
    try {
      return await attempt;
    } finally {
      Attempt.running.delete(attempt);
      this.said = { after, until: messages.count };
    }
  }

  /** Begins a try beside which other things are done and said: only what `end` says is about this one. */
  begin(): void {
    const { shown } = messages;
    if (shown && shown.number > this.said.after && shown.number <= this.said.until) shown.close();
  }

  end(say: () => void): void {
    const after = messages.count;
    say();
    this.said = { after, until: messages.count };
  }
}
