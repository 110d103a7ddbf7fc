import { ShopTypeEnum } from '../../../common/enums.ts';
import type { AppVariables, SortType } from '../../../utility/app-variables.ts';

type Filter = AppVariables['filterModel'];
type Flag = Exclude<keyof Filter, 'DeliveryMethodId'>;

export const Chip = { Sort: 1, Nearest: 2, Rating: 3, PreviousOrders: 4, Favourites: 5, PureVeg: 6 } as const;

const flags: Partial<Record<number, Flag>> = {
  [Chip.Rating]: 'IsRating',
  [Chip.PreviousOrders]: 'IsPreviousOrder',
  [Chip.Favourites]: 'IsFavroites',
  [Chip.PureVeg]: 'IsPureVeg',
};

export const isFiltering = (filter: Filter) => Object.values(flags).some((flag) => filter[flag!]);

export interface Chips {
  chips: SortType[];
  filter: Filter;
  /** Whether a filter that was on has been switched off. */
  isChanged: boolean;
}

/**
 * The filter buttons for this customer and shop type. A filter whose button is hidden is switched off, because the
 * customer could not switch it off.
 */
export function chipsFor(
  chips: readonly SortType[],
  filter: Filter,
  { isLoggedIn, shopTypeId }: { isLoggedIn: boolean; shopTypeId: number | undefined },
): Chips {
  const isShown = (id: number) => {
    if (id === Chip.PreviousOrders || id === Chip.Favourites) return isLoggedIn;
    return id !== Chip.PureVeg || shopTypeId === ShopTypeEnum.Restaurant;
  };
  const removedFilters = chips.filter(({ id }) => flags[id] && filter[flags[id]] && !isShown(id));
  return {
    chips: chips.map(({ isSelect, ...chip }) => {
      const flag = flags[chip.id];
      const isShow = isShown(chip.id);
      return { ...chip, isShow, isSelect: isShow && (flag ? filter[flag] : isSelect) };
    }),
    filter: removedFilters.reduce((left, chip) => withChip(left, { ...chip, isSelect: false }), filter),
    isChanged: removedFilters.length > 0,
  };
}

/** The filter after a tap on a button. Buttons that only sort leave it unchanged. */
export function withChip(filter: Filter, { id, isSelect }: SortType): Filter {
  const flag = flags[id];
  return flag ? { ...filter, [flag]: isSelect } : filter;
}
