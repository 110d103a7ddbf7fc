const maxSearches = 5;

/**
 * Adds a text to the recent searches, which are sorted from new to old. If it is the same as the `previous` search,
 * nothing is added.
 */
export const withSearch = (recent: readonly string[], text: string, previous: string): string[] =>
  (text === previous ? recent : [text, ...recent]).slice(0, maxSearches);
