/*
 * Checks that languageTag turns listed names into codes, passes a tag such as es-MX through and
 * gives undefined for Klingon.
 */
import { languageTag } from './language-tag.ts';

it.each([
  ['English', 'en'],
  ['Español', 'es'],
  ['Spanish (Mexico)', 'es'],
  ['العربية', 'ar'],
  ['Português (Brasil)', 'pt'],
  ['हिन्दी', 'hi'],
  ['简体中文', 'zh'],
  ['es-MX', 'es-MX'],
  ['Klingon', undefined],
])('the language that an operator lists as %s', (name, tag) => {
  expect(languageTag(name)).toBe(tag);
});
