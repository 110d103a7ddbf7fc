import { currencies } from '../data/countries.ts';

const places = { minimumFractionDigits: 2, maximumFractionDigits: 2 };

/** Whole cents, so that sums of amounts stay exact. */
export const cents = (amount: number) => Math.round(amount * 100) / 100;

/** Amounts are kept in dollars; this is one in the customer's currency. */
export const convert = (amount: number, currencyId = 1) =>
  cents(amount * (currencies.find(({ Id }) => Id === currencyId)?.rate ?? 1));

/** "$1,250.00": the amount as the customer reads it. */
export function money(amount: number, currencyId = 1): string {
  const { Symbol: symbol } = currencies.find(({ Id }) => Id === currencyId) ?? currencies[0];
  const converted = convert(Math.abs(amount), currencyId).toLocaleString('en-US', places);
  return `${amount < 0 ? '-' : ''}${symbol}${converted}`;
}
