import type { Partner } from '../../../records/storefront.ts';

type GetSortValue = (vendor: Partner) => number;

const distance: GetSortValue = ({ DistanceMeter }) => DistanceMeter;
const rating: GetSortValue = ({ AverageRating }) => AverageRating;
const preparationTime: GetSortValue = ({ PreparationTimeString }) => Number.parseFloat(PreparationTimeString);

// The ids of the options in the sort dialog.
const nearestFirstId = 1;
const farthestFirstId = 2;
const bestRatedFirstId = 3;
const worstRatedFirstId = 4;
const fastestFirstId = 7;
const slowestFirstId = 8;

/** The value and the direction by which each option sorts. */
const sortOrders: Partial<Record<number, { value: GetSortValue; direction: 1 | -1 }>> = {
  [nearestFirstId]: { value: distance, direction: 1 },
  [farthestFirstId]: { value: distance, direction: -1 },
  [bestRatedFirstId]: { value: rating, direction: -1 },
  [worstRatedFirstId]: { value: rating, direction: 1 },
  [fastestFirstId]: { value: preparationTime, direction: 1 },
  [slowestFirstId]: { value: preparationTime, direction: -1 },
};

/**
 * Sorts the vendors by an option of the sort dialog. If it sorts by preparation time, vendors without one come last.
 */
export function sortVendors(vendors: readonly Partner[], option = 0): readonly Partner[] {
  const order = sortOrders[option];
  if (!order) return vendors;
  const { direction, value } = order;
  return vendors.toSorted((vendor, otherVendor) => {
    const [first, second] = [value(vendor), value(otherVendor)];
    if (Number.isNaN(first) || Number.isNaN(second)) return Number(Number.isNaN(first)) - Number(Number.isNaN(second));
    return (first - second) * direction;
  });
}
