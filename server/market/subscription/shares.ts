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
function running(whole: Share, part: number): Share {
  const of = (amount: number) => cents(amount * part);
  const [subTotal, tax, delivery] = [of(whole.subTotal), of(whole.tax), of(whole.delivery)];
  const [packaging, deposit] = [of(whole.packaging), of(whole.deposit)];
  const price = cents(subTotal + tax + delivery + packaging + deposit);
  const total = whole.discount ? of(whole.total) : price;
  const fromWallet = cents(whole.total && (total * whole.fromWallet) / whole.total);
  return { subTotal, discount: cents(price - total), tax, delivery, packaging, deposit, total, fromWallet };
}

const less = (one: Share, other: Share): Share =>
  Object.fromEntries(
    Object.entries(one).map(([name, amount]) => [name, cents(amount - other[name as keyof Share])]),
  ) as unknown as Share;

/**
 * Shares an amount out among deliveries. Each gets the difference of two running totals: rounded by itself it would be up
 * to half a cent off, and all of them together would cost more than the plan, or less.
 */
export function sharedOut(whole: Share, taken: readonly Share[], deliveries: number): Share[] {
  const left = taken.reduce(less, whole);
  const totals = Array.from({ length: deliveries + 1 }, (_, index) => running(left, deliveries && index / deliveries));
  return totals.slice(1).map((total, index) => less(total, totals[index]));
}
