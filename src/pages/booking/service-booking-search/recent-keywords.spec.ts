/*
 * Checks that keywords are stored in small letters, that a repeated one keeps its place, and that
 * a sixth pushes out the oldest.
 */
import { withKeyword } from './recent-keywords.ts';

it.each([
  ['the first one, in small letters', [], 'Piano', ['piano']],
  ['a known one in its place', ['piano', 'garden'], 'PIANO', ['piano', 'garden']],
  ['a sixth in place of the oldest', ['a', 'b', 'c', 'd', 'e'], 'f', ['b', 'c', 'd', 'e', 'f']],
])('keeps %s', (_what, recent, keyword, expected) => {
  expect(withKeyword(recent, keyword)).toEqual(expected);
});
