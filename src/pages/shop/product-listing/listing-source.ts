import type { ListedProducts, Manufacturer, ProductFilterModel, ProductPaging, Seller } from '../../../records/shop.ts';
import type { ProductCategory, ProductOverview } from '../../../records/storefront.ts';

/** What a listing is opened with. Records travel as JSON. */
export interface ListingState {
  FromHomePage?: boolean;
  isCategories?: boolean | string;
  selectedCategory?: string;
  isVendor?: boolean;
  vendor?: string;
  isManufacturer?: boolean;
  manufacturer?: string;
  /** A tap shows a product's options, as everywhere in the storefront. */
  opensOptions?: boolean;
}

/** Whose products are listed. */
export type ListingSource =
  | { mode: 'featured' }
  | { mode: 'category'; of: ProductCategory }
  | { mode: 'vendor'; of: Seller }
  | { mode: 'manufacturer'; of: Manufacturer };

/** Undefined when the page before has not said it. */
export function listingSource(state: ListingState | undefined): ListingSource | undefined {
  const { FromHomePage, isCategories, isManufacturer, isVendor, manufacturer, selectedCategory, vendor } = state ?? {};
  if (FromHomePage) return { mode: 'featured' };
  if (String(isCategories) === 'true' && selectedCategory) {
    return { mode: 'category', of: JSON.parse(selectedCategory) as ProductCategory };
  }
  if (isVendor && vendor) return { mode: 'vendor', of: JSON.parse(vendor) as Seller };
  if (isManufacturer && manufacturer) return { mode: 'manufacturer', of: JSON.parse(manufacturer) as Manufacturer };
  return undefined;
}

/** One page of a listing; that of a category says more. */
export type Batch = { Products: readonly ProductOverview[] } | ListedProducts;

export const everyPrice = '1-100000';

export const noFilter = (): ProductFilterModel => ({
  category: {},
  subCategory: '',
  priceRange: { lower: 0, upper: 0 },
  minPrice: 0,
  maxPrice: 10_000,
  isFilterApply: false,
  isFilterClear: false,
});

export const pagingOf = (page: number): ProductPaging => ({
  PageNumber: page,
  FirstItem: 0,
  HasNextPage: false,
  HasPreviousPage: false,
  PageSize: 0,
  TotalItems: 0,
  TotalPages: 0,
});
