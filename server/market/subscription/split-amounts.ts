import { cents } from '../money.ts';

/** What one delivery of a plan costs, or several together. */
export interface Share {
  subTotal: number;
  discount: number;
  tax: number;
  delivery: number;
  packaging: number;
  deposit: number;
  /** With everything, after the discount. */
  total: number;
  fromWallet: number;
}

/** What the first deliveries come to together. */
function totalUpTo(all: Share, part: number): Share {
  const of = (amount: number) => cents(amount * part);
  const [subTotal, tax, delivery] = [of(all.subTotal), of(all.tax), of(all.delivery)];
  const [packaging, deposit] = [of(all.packaging), of(all.deposit)];
  const price = cents(subTotal + tax + delivery + packaging + deposit);
  const total = all.discount ? of(all.total) : price;
  const fromWallet = cents(all.total && (total * all.fromWallet) / all.total);
  return { subTotal, discount: cents(price - total), tax, delivery, packaging, deposit, total, fromWallet };
}

const subtract = (one: Share, other: Share): Share =>
  Object.fromEntries(
    Object.entries(one).map(([name, amount]) => [name, cents(amount - other[name as keyof Share])]),
  ) as unknown as Share;

/**
 * Shares an amount out among deliveries. Each gets the difference of two running totals: rounded by itself it would be up
 * to half a cent off, and all of them together would cost more than the plan, or less.
 */
export function splitAmounts(all: Share, alreadyAssigned: readonly Share[], deliveries: number): Share[] {
  const remaining = alreadyAssigned.reduce(subtract, all);
  const totals = Array.from({ length: deliveries + 1 }, (_, index) =>
    totalUpTo(remaining, deliveries && index / deliveries),
  );
  return totals.slice(1).map((total, index) => subtract(total, totals[index]));
}
