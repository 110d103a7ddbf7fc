// Amounts of money, as the application and the server compute and write them.

/** Whole cents, so that sums of amounts stay exact. Half a cent goes up, also where the machine holds a hair less. */
export const cents = (amount: number) => Math.round(Number((amount * 100).toFixed(6))) / 100;

/** A blank at which no line breaks. */
const noBreakSpace = '\u00a0';

/** The currency symbol of an amount that is written already. */
export const symbolOf = (text: string | null | undefined) => /[\p{Sc}\p{L}][^\d\s]*/u.exec(text ?? '')?.[0] ?? '';

/**
 * "$ 1250.00"; a loss is "-$ 180.00". `like` is the symbol, or an amount in the same currency: what a page works out
 * stands beside what the server has written.
 */
export function money(amount: number, like: string | null | undefined): string {
  const rounded = cents(amount);
  return `${rounded < 0 ? '-' : ''}${symbolOf(like)}${noBreakSpace}${Math.abs(rounded).toFixed(2)}`;
}

/** An amount as a server sends it: written with its currency or without it, or a bare number. */
export function amountText(amount: number | string | null | undefined, like: string | null | undefined): string {
  if (typeof amount === 'number') return money(amount, like);
  return !amount || symbolOf(amount) ? (amount ?? '') : `${symbolOf(like)}${noBreakSpace}${amount}`;
}

/** A label with an amount, or the like, in its place or behind it. Among Arabic words it keeps its own direction. */
export function withAmount(label: string, amount: string): string {
  const apart = /\p{Script=Arabic}/u.test(label) ? `\u2068${amount}\u2069` : amount;
  const place = /\{[01]\}/;
  return place.test(label) ? label.replace(place, () => apart) : `${label} ${apart}`;
}

/** "$ 0.00", in whichever currency and form. */
export const isZeroAmount = (amount: string | null | undefined) => /^[^1-9١-٩]*[0٠][^1-9١-٩]*$/.test(amount ?? '');

/** "- $ 25.00": a written amount that a sum loses. Some servers write its minus themselves. */
export const withMinus = (text: string) => `-${noBreakSpace}${text.replace(/^(\D*?)[-−]\s*/, '$1')}`;
