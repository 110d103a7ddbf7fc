const maxRecentSearches = 5;

/**
 * Adds a text at the start of the recent searches, unless it is the same as the `previous` search. Only the newest
 * searches are kept.
 */
export const addRecentSearch = (recent: readonly string[], text: string, previous: string): string[] =>
  (text === previous ? recent : [text, ...recent]).slice(0, maxRecentSearches);
