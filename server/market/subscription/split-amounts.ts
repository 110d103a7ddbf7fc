import { roundToCents } from '../money.ts';

/** The amounts of one or several deliveries of a plan. */
export interface DeliveryAmounts {
  subTotal: number;
  discount: number;
  tax: number;
  delivery: number;
  packaging: number;
  deposit: number;
  /** The price of everything, after the discount. */
  total: number;
  fromWallet: number;
}

/** Multiplies all amounts by `share`. With 0.25, the result is the total of the first 25 % of the deliveries. */
function amountsOfShare(all: DeliveryAmounts, share: number): DeliveryAmounts {
  const partOf = (amount: number) => roundToCents(amount * share);
  const [subTotal, tax, delivery] = [partOf(all.subTotal), partOf(all.tax), partOf(all.delivery)];
  const [packaging, deposit] = [partOf(all.packaging), partOf(all.deposit)];
  const price = roundToCents(subTotal + tax + delivery + packaging + deposit);
  const total = all.discount ? partOf(all.total) : price;
  const fromWallet = roundToCents(all.total && (total * all.fromWallet) / all.total);
  return { subTotal, discount: roundToCents(price - total), tax, delivery, packaging, deposit, total, fromWallet };
}

const subtract = (one: DeliveryAmounts, other: DeliveryAmounts): DeliveryAmounts =>
  Object.fromEntries(
    Object.entries(one).map(([name, amount]) => [name, roundToCents(amount - other[name as keyof DeliveryAmounts])]),
  ) as unknown as DeliveryAmounts;

/**
 * Splits the amounts of a plan between its deliveries, so that all together cost exactly the price of the plan.
 * Deliveries with `alreadyAssigned` amounts keep them; `deliveryCount` is the number of the others.
 */
export function splitAmounts(
  all: DeliveryAmounts,
  alreadyAssigned: readonly DeliveryAmounts[],
  deliveryCount: number,
): DeliveryAmounts[] {
  const remaining = alreadyAssigned.reduce(subtract, all);
  const runningTotals = Array.from({ length: deliveryCount + 1 }, (_, index) =>
    amountsOfShare(remaining, deliveryCount && index / deliveryCount),
  );
  return runningTotals.slice(1).map((total, index) => subtract(total, runningTotals[index]));
}
