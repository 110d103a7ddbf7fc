import { searchMatcher } from '../../../common/search-matcher.ts';
import type { MenuProduct, SecondaryCategory } from '../../../records/vendor.ts';

export interface MenuChoice {
  /** The chosen product types, in the order of their buttons; empty for all products. */
  subTypes: readonly number[];
  search: string;
}

export interface MenuSection extends SecondaryCategory {
  /** The products of the chosen types, regardless of the search. */
  Products: readonly MenuProduct[];
  /** The products that also match the search. Only these are shown. */
  matches: ReadonlySet<MenuProduct>;
}

/**
 * Groups products by their category. A category whose `AssociatedProductsCount` is 0 stays empty, even if there are
 * products for it.
 */
export function menuSections(
  categories: readonly SecondaryCategory[],
  products: readonly MenuProduct[],
  { search, subTypes }: MenuChoice,
): MenuSection[] {
  const productsOfTypes = subTypes.length
    ? subTypes.flatMap((type) => products.filter(({ ProductSubTypeId }) => ProductSubTypeId === type))
    : products;
  const matchesSearch = searchMatcher(search);
  const byCategory = Map.groupBy(productsOfTypes, ({ SecondaryCategoryId }) => SecondaryCategoryId);
  return categories.map((category) => {
    const Products = (category.AssociatedProductsCount !== 0 && byCategory.get(category.Id)) || [];
    return { ...category, Products, matches: new Set(Products.filter(({ Name }) => matchesSearch(Name))) };
  });
}
