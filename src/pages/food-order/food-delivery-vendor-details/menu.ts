import type { MenuProduct, SecondaryCategory } from '../../../records/vendor.ts';

/** What the customer has narrowed the menu to. */
export interface MenuChoice {
  /** Sub-types of the chosen chips, in the chips' order; none shows everything. */
  subTypes: readonly number[];
  search: string;
}

export interface MenuSection extends SecondaryCategory {
  /** Products that the chips leave, whatever the search. */
  ProductsCount: number;
  Products: readonly MenuProduct[];
}

/** The menu by category. One without products to show stays in the list, with its count. */
export function menuSections(
  categories: readonly SecondaryCategory[],
  products: readonly MenuProduct[],
  { search, subTypes }: MenuChoice,
): MenuSection[] {
  const left = subTypes.length
    ? subTypes.flatMap((type) => products.filter(({ ProductSubTypeId }) => ProductSubTypeId === type))
    : products;
  const text = search.trim().toLowerCase();
  const byCategory = Map.groupBy(left, ({ SecondaryCategoryId }) => SecondaryCategoryId);
  return categories.map((category) => {
    const own = byCategory.get(category.Id) ?? [];
    const found = own.filter(({ Name }) => Name.toLowerCase().includes(text));
    return { ...category, ProductsCount: own.length, Products: category.AssociatedProductsCount > 0 ? found : [] };
  });
}
