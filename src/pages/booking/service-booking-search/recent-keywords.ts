const mostKept = 5;

/** The kept keywords, oldest first, after one more. A known one keeps its place. */
export function withKeyword(recent: readonly string[], keyword: string): readonly string[] {
  const word = keyword.toLowerCase();
  return recent.includes(word) ? recent : [...recent, word].slice(-mostKept);
}
