/*
 * Checks withCount with Arabic plural forms, and that the {1} meant for another value is left
 * alone.
 */
import { withCount } from './with-count.ts';

/**
 * Arabic puts 13 in the form "many", which is missing here, so withCount falls back to "other".
 */
const points = '{0, plural, one {نقطة واحدة} two {نقطتان} few {# نقاط} other {# نقطة}}';

it.each([
  ['ar', 1, 'لديك نقطة واحدة بقيمة {1}'],
  ['ar', 2, 'لديك نقطتان بقيمة {1}'],
  ['ar', 5, 'لديك 5 نقاط بقيمة {1}'],
  ['ar', 13, 'لديك 13 نقطة بقيمة {1}'],
])('counts in %s: %d', (language, count, text) => {
  expect(withCount(`لديك ${points} بقيمة {1}`, count, language)).toBe(text);
  expect(withCount('{0} points', count, language)).toBe(`${count} points`);
});
