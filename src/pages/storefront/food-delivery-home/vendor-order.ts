import type { Partner } from '../../../records/storefront.ts';

type SortValue = (vendor: Partner) => number;

const distance: SortValue = ({ DistanceMeter }) => DistanceMeter;
const rating: SortValue = ({ AverageRating }) => AverageRating;
const preparationTime: SortValue = ({ PreparationTimeString }) => Number.parseFloat(PreparationTimeString);

/** How to sort for each option of the sort dialog, by the id of the option. */
const sortOrders: Partial<Record<number, { value: SortValue; direction: 1 | -1 }>> = {
  1: { value: distance, direction: 1 },
  2: { value: distance, direction: -1 },
  3: { value: rating, direction: -1 },
  4: { value: rating, direction: 1 },
  7: { value: preparationTime, direction: 1 },
  8: { value: preparationTime, direction: -1 },
};

/** Sorts the vendors, for example by distance. Vendors whose distance is unknown then come last. */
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
