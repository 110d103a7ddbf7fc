import { cents, money as write } from '../../src/common/money.ts';
import { currencies } from '../data/countries.ts';

export { cents };

const currency = (id: number) => currencies.find(({ Id }) => Id === id) ?? currencies[0];

/**
 * A sum of dollars. It is kept much finer than in cents: one cent of another currency is no whole one here, and has to be
 * that cent again when somebody reads it, also beside a balance that ends in half a cent.
 */
export const exact = (dollars: number) => Number(dollars.toFixed(10));

/** Amounts are kept in dollars; this is one in the customer's currency. */
export const convert = (amount: number, currencyId = 1) => cents(amount * currency(currencyId).rate);

/** What was paid in the customer's currency, in dollars. */
export const toDollars = (amount: number, currencyId: number) => exact(amount / currency(currencyId).rate);

/** "$ 1250.00". Already in the currency. */
export const written = (amount: number, currencyId = 1) => write(amount, currency(currencyId).Symbol);

/** An amount in dollars as the customer reads it. */
export const money = (amount: number, currencyId = 1) => written(convert(amount, currencyId), currencyId);

/** A text of the starting data with its amounts in a currency: "$50 off" is "€45 off". */
export const priced = (text: string, currencyId: number): string =>
  text.replace(/\$(\d+)/g, (_found, dollars: string) => {
    const amount = convert(Number(dollars), currencyId);
    return `${currency(currencyId).Symbol}${Number.isInteger(amount) ? amount : amount.toFixed(2)}`;
  });
