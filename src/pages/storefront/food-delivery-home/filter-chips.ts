import { ShopTypeEnum } from '../../../common/enums.ts';
import type { AppVariables, FilterChip } from '../../../utility/app-variables.ts';

type Filter = AppVariables['filterModel'];
type FilterField = Exclude<keyof Filter, 'DeliveryMethodId'>;

export const Chip = { Sort: 1, Nearest: 2, Rating: 3, PreviousOrders: 4, Favourites: 5, PureVeg: 6 } as const;

const filterFields: Partial<Record<number, FilterField>> = {
  [Chip.Rating]: 'IsRating',
  [Chip.PreviousOrders]: 'IsPreviousOrder',
  [Chip.Favourites]: 'IsFavroites',
  [Chip.PureVeg]: 'IsPureVeg',
};

export const isFiltering = (filter: Filter) => Object.values(filterFields).some((field) => filter[field!]);

export interface ChipsAndFilter {
  chips: FilterChip[];
  filter: Filter;
  /** Whether a filter has been switched off because its button is hidden. */
  hasRemovedFilter: boolean;
}

/**
 * Returns the filter buttons for this customer and shop type. If a button is hidden, its filter is switched off,
 * because the customer couldn't do that without the button.
 */
export function adjustChips(
  chips: readonly FilterChip[],
  filter: Filter,
  { isLoggedIn, shopTypeId }: { isLoggedIn: boolean; shopTypeId: number | undefined },
): ChipsAndFilter {
  const isShown = (id: number) => {
    if (id === Chip.PreviousOrders || id === Chip.Favourites) return isLoggedIn;
    return id !== Chip.PureVeg || shopTypeId === ShopTypeEnum.Restaurant;
  };
  const switchedOffChips = chips.filter(({ id }) => filterFields[id] && filter[filterFields[id]] && !isShown(id));
  return {
    chips: chips.map(({ isSelect, ...chip }) => {
      const field = filterFields[chip.id];
      const isShow = isShown(chip.id);
      return { ...chip, isShow, isSelect: isShow && (field ? filter[field] : isSelect) };
    }),
    filter: switchedOffChips.reduce((newFilter, chip) => withChip(newFilter, { ...chip, isSelect: false }), filter),
    hasRemovedFilter: switchedOffChips.length > 0,
  };
}

/** Returns the filter after a button was switched on or off. Buttons that only sort leave the filter unchanged. */
export function withChip(filter: Filter, { id, isSelect }: FilterChip): Filter {
  const field = filterFields[id];
  return field ? { ...filter, [field]: isSelect } : filter;
}
