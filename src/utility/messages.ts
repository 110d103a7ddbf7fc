/** What has been said at the foot of the page, by number. The toasts themselves are no part of the start. */
export const messages = {
  /** How many there have been. */
  count: 0,
  /** The one that stands there. */
  shown: undefined as { number: number; close(): void } | undefined,
};

/** Something that can be tried again: what was said about the last try goes when the next one begins. */
export class Attempt {
  private said = { after: 0, until: 0 };

  async run<Result>(action: () => Promise<Result>): Promise<Result> {
    const { count, shown } = messages;
    if (shown && shown.number > this.said.after && shown.number <= this.said.until) shown.close();
    try {
      return await action();
    } finally {
      this.said = { after: count, until: messages.count };
    }
  }
}
