import { currencies } from '../data/countries.ts';

/** Whole cents, so that sums of amounts stay exact. Half a cent goes up, also where the machine holds a hair less. */
export const cents = (amount: number) => Math.round(Number((amount * 100).toFixed(6))) / 100;

const currency = (id: number) => currencies.find(({ Id }) => Id === id) ?? currencies[0];

/** Amounts are kept in dollars; this is one in the customer's currency. */
export const convert = (amount: number, currencyId = 1) => cents(amount * currency(currencyId).rate);

/** What was paid in the customer's currency, in dollars. */
export const toDollars = (amount: number, currencyId: number) => cents(amount / currency(currencyId).rate);

/** "$ 1250.00", the way the application writes the amounts that it computes itself. Already in the currency. */
export const written = (amount: number, currencyId = 1) =>
  `${amount < 0 ? '-' : ''}${currency(currencyId).Symbol} ${Math.abs(amount).toFixed(2)}`;

/** An amount in dollars as the customer reads it. */
export const money = (amount: number, currencyId = 1) => written(convert(amount, currencyId), currencyId);
