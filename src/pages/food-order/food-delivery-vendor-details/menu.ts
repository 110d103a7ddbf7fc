import { searchMatcher } from '../../../common/search-matcher.ts';
import type { MenuProduct, SecondaryCategory } from '../../../records/vendor.ts';

export interface MenuFilter {
  /** The chosen product types, such as vegetarian. If there are none, all products are shown. */
  subTypeIds: readonly number[];
  search: string;
}

export interface MenuSection extends SecondaryCategory {
  /** The products of the chosen types, regardless of the search. */
  Products: readonly MenuProduct[];
  /** The products that also match the search. Only these are shown. */
  matches: ReadonlySet<MenuProduct>;
}

/** Groups the products by category. Categories whose `AssociatedProductsCount` is 0 stay empty. */
export function menuSections(
  categories: readonly SecondaryCategory[],
  products: readonly MenuProduct[],
  { search, subTypeIds }: MenuFilter,
): MenuSection[] {
  const productsOfTypes = subTypeIds.length
    ? subTypeIds.flatMap((type) => products.filter(({ ProductSubTypeId }) => ProductSubTypeId === type))
    : products;
  const matchesSearch = searchMatcher(search);
  const byCategory = new Map(categories.map(({ Id }): [number, MenuProduct[]] => [Id, []]));
  for (const product of productsOfTypes) byCategory.get(product.SecondaryCategoryId)?.push(product);
  return categories.map((category) => {
    const Products = (category.AssociatedProductsCount !== 0 && byCategory.get(category.Id)) || [];
    return { ...category, Products, matches: new Set(Products.filter(({ Name }) => matchesSearch(Name))) };
  });
}
