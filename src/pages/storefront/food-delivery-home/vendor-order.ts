import type { Partner } from '../../../records/storefront.ts';

type Value = (vendor: Partner) => number;

const distance: Value = ({ DistanceMeter }) => DistanceMeter;
const rating: Value = ({ AverageRating }) => AverageRating;
const time: Value = ({ PreparationTimeString }) => Number.parseFloat(PreparationTimeString);

/** By the ids of the ways to sort. */
const orders: Partial<Record<number, { value: Value; direction: 1 | -1 }>> = {
  1: { value: distance, direction: 1 },
  2: { value: distance, direction: -1 },
  3: { value: rating, direction: -1 },
  4: { value: rating, direction: 1 },
  7: { value: time, direction: 1 },
  8: { value: time, direction: -1 },
};

/** The vendors in the chosen order. Those of which the value is unknown stand last, as they came. */
export function inOrder(vendors: readonly Partner[], option = 0): readonly Partner[] {
  const order = orders[option];
  if (!order) return vendors;
  const { direction, value } = order;
  return vendors.toSorted((one, other) => {
    const [first, second] = [value(one), value(other)];
    if (Number.isNaN(first) || Number.isNaN(second)) return Number(Number.isNaN(first)) - Number(Number.isNaN(second));
    return (first - second) * direction;
  });
}
