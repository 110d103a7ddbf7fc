const maxSearches = 5;

/**
 * Adds a text to the recent searches, which are sorted from new to old. Searching the same text again right afterwards
 * adds nothing.
 */
export const withSearch = (recent: readonly string[], text: string, previous: string): string[] =>
  (text === previous ? recent : [text, ...recent]).slice(0, maxSearches);
