import { searched } from '../../../common/searched.ts';
import type { MenuProduct, SecondaryCategory } from '../../../records/vendor.ts';

/** What the customer has narrowed the menu to. */
export interface MenuChoice {
  /** Sub-types of the chosen chips, in the chips' order; none leaves everything. */
  subTypes: readonly number[];
  search: string;
}

export interface MenuSection extends SecondaryCategory {
  /** What the chips leave, whatever the search. */
  Products: readonly MenuProduct[];
  /** Those of them that the search finds: they show. */
  found: ReadonlySet<MenuProduct>;
}

/** The menu by category, from the products that have come so far. A category that the vendor has emptied stays empty. */
export function menuSections(
  categories: readonly SecondaryCategory[],
  products: readonly MenuProduct[],
  { search, subTypes }: MenuChoice,
): MenuSection[] {
  const left = subTypes.length
    ? subTypes.flatMap((type) => products.filter(({ ProductSubTypeId }) => ProductSubTypeId === type))
    : products;
  const isMeant = searched(search);
  const byCategory = Map.groupBy(left, ({ SecondaryCategoryId }) => SecondaryCategoryId);
  return categories.map((category) => {
    const Products = (category.AssociatedProductsCount !== 0 && byCategory.get(category.Id)) || [];
    return { ...category, Products, found: new Set(Products.filter(({ Name }) => isMeant(Name))) };
  });
}
