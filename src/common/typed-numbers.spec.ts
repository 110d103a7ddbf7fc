/*
 * Checks the conversion of digits from several writing systems and the reading of typed amounts.
 */
import { toLatinDigits, parseAmount } from './typed-numbers.ts';

it('knows the digits of every keyboard', () => {
  expect(['١٢٣٠', '۴۵۶', '७८९', '７', 'كلمة-٧', '12'].map(toLatinDigits)).toEqual([
    '1230',
    '456',
    '789',
    '7',
    'كلمة-7',
    '12',
  ]);
});

// One or two digits after the last mark are decimals, but three form a group: "1,5" is 1.5 and
// "1,250" is 1250. In "1,200,50" the comma would have to be both, so the text is refused.
it.each([
  ['12', 12],
  [' 0.5 ', 0.5],
  ['.05', 0.05],
  ['7.', 7],
  ['50,50', 50.5],
  ['٥٠٫٢٥', 50.25],
  ['', undefined],
  ['.', undefined],
  ['-5', undefined],
  ['1e3', undefined],
  ['1,5', 1.5],
  ['1,250', 1250],
  ['1,200.50', 1200.5],
  ['1.200,50', 1200.5],
  ['1 200 000', 1200000],
  ['1,50,000', 150000],
  ['١٬٢٠٠٫٥٠', 1200.5],
  ['0.005', undefined],
  ['1,200,50', undefined],
  ['12,34.5', undefined],
  ['5\n5', undefined],
  ['9'.repeat(400), undefined],
])('reads "%s" as %s', (text, amount) => expect(parseAmount(text)).toBe(amount));
