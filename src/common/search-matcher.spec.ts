/*
 * Checks that a search ignores differences in case, accents, apostrophes and similar Arabic
 * letters.
 */
import { searchMatcher } from './search-matcher.ts';

// An empty search finds everything, because every text includes the empty text.
it.each([
  [' colibri', 'Casa Colibrí', true],
  ['CAFÉ', 'Cafe Lumen', true],
  ['ليلي', 'ليلى منصور', true],
  ['احمد', 'أحمَد', true],
  ['مكتبه', 'مكتبة', true],
  ['mums', 'Mum’s Kitchen', true],
  ['', 'Anything', true],
  ['colibrid', 'Casa Colibrí', false],
])('searched for "%s", %s is found: %s', (wanted, text, isFound) => expect(searchMatcher(wanted)(text)).toBe(isFound));
