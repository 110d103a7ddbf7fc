import { cents, money as formatWithSymbol } from '../../src/common/money.ts';
import { currencies } from '../data/countries.ts';

export { cents };

const findCurrency = (id: number) => currencies.find(({ Id }) => Id === id) ?? currencies[0];

/**
 * A sum of dollars. It is kept much finer than in cents: one cent of another currency is no whole one here, and has to be
 * that cent again when somebody reads it, also beside a balance that ends in half a cent.
 */
export const roundDollars = (dollars: number) => Number(dollars.toFixed(10));

/** Amounts are kept in dollars; this is one in the customer's currency. */
export const fromDollars = (amount: number, currencyId = 1) => cents(amount * findCurrency(currencyId).rate);

/** What was paid in the customer's currency, in dollars. */
export const toDollars = (amount: number, currencyId: number) => roundDollars(amount / findCurrency(currencyId).rate);

/** "$ 1250.00". Already in the currency. */
export const formatAmount = (amount: number, currencyId = 1) =>
  formatWithSymbol(amount, findCurrency(currencyId).Symbol);

/** An amount in dollars as the customer reads it. */
export const formatDollars = (amount: number, currencyId = 1) =>
  formatAmount(fromDollars(amount, currencyId), currencyId);

/** A text of the starting data with its amounts in a currency: "$50 off" is "€45 off". */
export const convertPrices = (text: string, currencyId: number): string =>
  text.replace(/\$(\d+)/g, (_found, dollars: string) => {
    const amount = fromDollars(Number(dollars), currencyId);
    return `${findCurrency(currencyId).Symbol}${Number.isInteger(amount) ? amount : amount.toFixed(2)}`;
  });
