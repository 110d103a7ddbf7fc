/**
 * Rounds an amount to whole cents, so that sums stay exact. Half a cent is rounded up, even if the computer stores
 * slightly less than half, as for 1.005.
 */
export const roundToCents = (amount: number) => Math.round(Number((amount * 100).toFixed(6))) / 100;

const noBreakSpace = '\u00a0';

/** Finds the currency symbol in a written amount. Returns an empty text if there is none. */
export const findCurrencySymbol = (text: string | null | undefined) =>
  /[\p{Sc}\p{L}][^\d\s]*/u.exec(text ?? '')?.[0] ?? '';

/**
 * Writes an amount as "$ 1250.00" or "-$ 180.00". `currencySource` is the currency symbol, or an amount of the server
 * in the same currency, from which the symbol is taken.
 */
export function money(amount: number, currencySource: string | null | undefined): string {
  const rounded = roundToCents(amount);
  return `${rounded < 0 ? '-' : ''}${findCurrencySymbol(currencySource)}${noBreakSpace}${Math.abs(rounded).toFixed(2)}`;
}

/**
 * Writes an amount from the server with its currency symbol. The server sends some amounts as numbers and others as
 * texts, with or without the symbol.
 */
export function amountText(
  amount: number | string | null | undefined,
  currencySource: string | null | undefined,
): string {
  if (typeof amount === 'number') return money(amount, currencySource);
  return !amount || findCurrencySymbol(amount)
    ? (amount ?? '')
    : `${findCurrencySymbol(currencySource)}${noBreakSpace}${amount}`;
}

/**
 * Puts an amount into the placeholder of a label, or after the label if it has no placeholder. In an Arabic label the
 * amount keeps its own writing direction.
 */
export function withAmount(label: string, amount: string): string {
  const isolatedAmount = /\p{Script=Arabic}/u.test(label) ? `\u2068${amount}\u2069` : amount;
  const placeholder = /\{[01]\}/;
  return placeholder.test(label) ? label.replace(placeholder, () => isolatedAmount) : `${label} ${isolatedAmount}`;
}

/** True for a written amount of zero, such as "$ 0.00", in any currency. */
export const isZeroAmount = (amount: string | null | undefined) => /^[^1-9١-٩]*[0٠][^1-9١-٩]*$/.test(amount ?? '');

/** Adds a minus to a written amount, as in "- $ 25.00". If the text already has a minus, it isn't added twice. */
export const withMinus = (text: string) => `-${noBreakSpace}${text.replace(/^(\D*?)[-−]\s*/, '$1')}`;
