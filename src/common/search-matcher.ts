/** Arabic letters that look alike. People often type one instead of the other. */
const similarLetters: Record<string, string> = { ى: 'ي', ی: 'ي', ة: 'ه', ٱ: 'ا', ک: 'ك' };

/** Removes differences that a search ignores: capital letters, accents, apostrophes and similar Arabic letters. */
export const normalizeForSearch = (text: string): string =>
  text
    .normalize('NFKD')
    .replace(/[\p{M}ـ'’]/gu, '')
    .replace(/[ىیةٱک]/g, (letter) => similarLetters[letter])
    .toLowerCase();

/** Returns a function that tells whether a text contains `searchText`, compared with `normalizeForSearch`. */
export function searchMatcher(searchText: string): (text: string) => boolean {
  const normalizedSearch = normalizeForSearch(searchText).trim();
  return (text) => normalizeForSearch(text).includes(normalizedSearch);
}
