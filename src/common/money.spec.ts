/*
 * Checks how amounts are written, rounded and put into labels, with symbols before and after the
 * number and in Latin and Arabic script.
 */
import { amountText, roundToCents, withMinus, money, findCurrencySymbol, withAmount } from './money.ts';

/**
 * Makes no-break spaces visible as "_", so that the expected texts tell them from ordinary spaces.
 */
const plain = (text: string) => text.replaceAll('\u00a0', '_');

// 1.005 * 100 is slightly below 100.5, and `toFixed(6)` repairs this before rounding, which gives
// 1.01. -0.001 rounds to negative zero, which is not below 0 and so gets no minus.
it.each([
  [1250, '$', '$_1250.00'],
  [-180, '$', '-$_180.00'],
  [1.005, '€', '€_1.01'],
  [0.1 + 0.2, '-$ 9.00', '$_0.30'],
  [-0.001, '12,50 €', '€_0.00'],
  [8.9, 'Rs.12.00', 'Rs._8.90'],
  [8.9, 'د.إ 12.00', 'د.إ_8.90'],
])('writes %d in the currency of "%s"', (amount, like, text) => expect(plain(money(amount, like))).toBe(text));

it('writes amounts with a minus or as the server sends them, and rounds to cents', () => {
  // A minus before the first digit is removed before the new one is added, even if it follows the
  // symbol.
  expect([money(25, '$'), '-$ 25.00', '$ -25.00'].map(withMinus).map(plain)).toEqual([
    '-_$_25.00',
    '-_$ 25.00',
    '-_$ 25.00',
  ]);
  // A text that has its own symbol stays unchanged, even if the other currency differs.
  expect([65.05, 0, '65.05', '€ 65.05', null].map((amount) => plain(amountText(amount, '$')))).toEqual([
    '$_65.05',
    '$_0.00',
    '$_65.05',
    '€ 65.05',
    '',
  ]);
  expect([roundToCents(0.1 * 3), roundToCents(1.115), findCurrencySymbol(null)]).toEqual([0.3, 1.12, '']);
});

it.each([
  ['Spend {0} more', 'Spend $ 2.50 more'],
  ['Minimum amount:', 'Minimum amount: $ 2.50'],
  ['بحد أقصى {1}', 'بحد أقصى \u2068$ 2.50\u2069'], // otherwise the symbol would appear on the wrong side
])('puts an amount into "%s"', (label, text) => expect(withAmount(label, '$ 2.50')).toBe(text));
