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
  /** A filter that was on has been lifted. */
  isChanged: boolean;
}

/** The chips for this customer and shop type. No filter stays on whose chip is not there to show it and to lift it. */
export function chipsFor(
  chips: readonly SortType[],
  filter: Filter,
  { isLoggedIn, shopTypeId }: { isLoggedIn: boolean; shopTypeId: number | undefined },
): Chips {
  const isShown = (id: number) => {
    if (id === Chip.PreviousOrders || id === Chip.Favourites) return isLoggedIn;
    return id !== Chip.PureVeg || shopTypeId === ShopTypeEnum.Restaurant;
  };
  const lifted = chips.filter(({ id }) => flags[id] && filter[flags[id]] && !isShown(id));
  return {
    chips: chips.map(({ isSelect, ...chip }) => {
      const flag = flags[chip.id];
      const isShow = isShown(chip.id);
      return { ...chip, isShow, isSelect: isShow && (flag ? filter[flag] : isSelect) };
    }),
    filter: lifted.reduce((left, chip) => withChip(left, { ...chip, isSelect: false }), filter),
    isChanged: lifted.length > 0,
  };
}

/** The filter after a tap on a chip; the same one when the chip filters nothing. */
export function withChip(filter: Filter, { id, isSelect }: SortType): Filter {
  const flag = flags[id];
  return flag ? { ...filter, [flag]: isSelect } : filter;
}
