const maxKeywords = 5;

/** Adds a keyword to the end of the recent keywords. If the list already contains it, nothing changes. */
export function withKeyword(recent: readonly string[], keyword: string): readonly string[] {
  const word = keyword.toLowerCase();
  return recent.includes(word) ? recent : [...recent, word].slice(-maxKeywords);
}
