import { roundToCents, money as formatWithSymbol } from '../../src/common/money.ts';
import { currencies } from '../data/countries.ts';

export { roundToCents };

const findCurrency = (id: number) => currencies.find(({ Id }) => Id === id) ?? currencies[0];

/**
 * Rounds an amount in dollars to ten decimals. Whole cents would not be enough: an amount in another currency has to be
 * the same when it is converted back.
 */
export const roundDollars = (dollars: number) => Number(dollars.toFixed(10));

export const fromDollars = (amount: number, currencyId = 1) => roundToCents(amount * findCurrency(currencyId).rate);

export const toDollars = (amount: number, currencyId: number) => roundDollars(amount / findCurrency(currencyId).rate);

/** Formats an amount that is already in the given currency: "$ 1250.00". */
export const formatAmount = (amount: number, currencyId = 1) =>
  formatWithSymbol(amount, findCurrency(currencyId).Symbol);

/** Converts an amount in dollars to a currency and formats it. */
export const formatDollars = (amount: number, currencyId = 1) =>
  formatAmount(fromDollars(amount, currencyId), currencyId);

/** Converts the prices in a text: "$50 off" becomes "€45 off". */
export const convertPrices = (text: string, currencyId: number): string =>
  text.replace(/\$(\d+)/g, (_found, dollars: string) => {
    const amount = fromDollars(Number(dollars), currencyId);
    return `${findCurrency(currencyId).Symbol}${Number.isInteger(amount) ? amount : amount.toFixed(2)}`;
  });
