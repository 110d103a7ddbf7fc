const maxKeywords = 5;

/** Adds a keyword to the recent ones, which are sorted from old to new. A known keyword keeps its place. */
export function withKeyword(recent: readonly string[], keyword: string): readonly string[] {
  const word = keyword.toLowerCase();
  return recent.includes(word) ? recent : [...recent, word].slice(-maxKeywords);
}
