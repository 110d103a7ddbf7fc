/** Arabic letters that one types for the other. */
const similarLetters: Record<string, string> = { ى: 'ي', ی: 'ي', ة: 'ه', ٱ: 'ا', ک: 'ك' };

/** A text without what people leave out or type otherwise: capitals, accents, apostrophes. */
export const normalizeForSearch = (text: string): string =>
  text
    .normalize('NFKD')
    .replace(/[\p{M}ـ'’]/gu, '')
    .replace(/[ىیةٱک]/g, (letter) => similarLetters[letter])
    .toLowerCase();

/** Tells whether texts hold the one that is searched for, whatever its case and its accents. */
export function searchMatcher(wanted: string): (text: string) => boolean {
  const part = normalizeForSearch(wanted).trim();
  return (text) => normalizeForSearch(text).includes(part);
}
