import type { Partner } from '../../../records/storefront.ts';

type SortValue = (vendor: Partner) => number;

const distance: SortValue = ({ DistanceMeter }) => DistanceMeter;
const rating: SortValue = ({ AverageRating }) => AverageRating;
const preparationTime: SortValue = ({ PreparationTimeString }) => Number.parseFloat(PreparationTimeString);

/** The sortings, by the ids of the options in the sort dialog. */
const sortings: Partial<Record<number, { value: SortValue; direction: 1 | -1 }>> = {
  1: { value: distance, direction: 1 },
  2: { value: distance, direction: -1 },
  3: { value: rating, direction: -1 },
  4: { value: rating, direction: 1 },
  7: { value: preparationTime, direction: 1 },
  8: { value: preparationTime, direction: -1 },
};

/** Sorts the vendors. Those whose value is unknown come last. */
export function sortVendors(vendors: readonly Partner[], option = 0): readonly Partner[] {
  const order = sortings[option];
  if (!order) return vendors;
  const { direction, value } = order;
  return vendors.toSorted((one, other) => {
    const [first, second] = [value(one), value(other)];
    if (Number.isNaN(first) || Number.isNaN(second)) return Number(Number.isNaN(first)) - Number(Number.isNaN(second));
    return (first - second) * direction;
  });
}
