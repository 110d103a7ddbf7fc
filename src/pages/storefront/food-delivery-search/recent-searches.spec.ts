/*
 * Checks that `addRecentSearch` puts new text in front untrimmed, skips only a repeat of the
 * previous search, keeps older duplicates and drops the oldest of six.
 */
import { addRecentSearch } from './recent-searches.ts';

it.each([
  ['the first one', [], 'Pho', '', ['Pho']],
  ['as typed, in front', ['pho'], ' Pho ', 'pho', [' Pho ', 'pho']],
  ['the same again', ['pho', 'soup'], 'pho', 'pho', ['pho', 'soup']],
  ['one of an earlier visit', ['soup', 'pho'], 'pho', 'soup', ['pho', 'soup', 'pho']],
  ['a sixth', ['e', 'd', 'c', 'b', 'a'], 'f', 'e', ['f', 'e', 'd', 'c', 'b']],
])('keeps %s', (_what, recent, text, previous, expected) => {
  expect(addRecentSearch(recent, text, previous)).toEqual(expected);
});
