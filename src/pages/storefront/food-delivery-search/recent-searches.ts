const mostKept = 5;

/** The kept searches, newest first, after one more. The same text again, right after itself, is no new one. */
export const withSearch = (recent: readonly string[], text: string, previous: string): string[] =>
  (text === previous ? recent : [text, ...recent]).slice(0, mostKept);
