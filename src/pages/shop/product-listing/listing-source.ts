import type { ListedProducts, Manufacturer, ProductFilterModel, ProductPaging, Seller } from '../../../records/shop.ts';
import type { ProductCategory, ProductOverview } from '../../../records/storefront.ts';

/** The navigation state for a product list. The category, vendor or manufacturer is passed as a JSON text. */
export interface ListingState {
  FromHomePage?: boolean;
  isCategories?: boolean | string;
  selectedCategory?: string;
  isVendor?: boolean;
  vendor?: string;
  isManufacturer?: boolean;
  manufacturer?: string;
  /**
   * If true, a tap on a product opens a modal with its options, and the food cart is used. If not, a tap opens the
   * product's page, and the general shop's cart is used.
   */
  opensOptions?: boolean;
}

export type ListingSource =
  | { mode: 'featured' }
  | { mode: 'category'; record: ProductCategory }
  | { mode: 'vendor'; record: Seller }
  | { mode: 'manufacturer'; record: Manufacturer };

export function listingSource(state: ListingState | undefined): ListingSource | undefined {
  const { FromHomePage, isCategories, isManufacturer, isVendor, manufacturer, selectedCategory, vendor } = state ?? {};
  if (FromHomePage) return { mode: 'featured' };
  if (String(isCategories) === 'true' && selectedCategory) {
    return { mode: 'category', record: JSON.parse(selectedCategory) as ProductCategory };
  }
  if (isVendor && vendor) return { mode: 'vendor', record: JSON.parse(vendor) as Seller };
  if (isManufacturer && manufacturer) return { mode: 'manufacturer', record: JSON.parse(manufacturer) as Manufacturer };
  return undefined;
}

/** The products that one request loads. `ListedProducts` also contains the sub-categories of a category. */
export type ProductBatch = { Products: readonly ProductOverview[] } | ListedProducts;

export const allPrices = '1-100000';

export const createEmptyFilter = (): ProductFilterModel => ({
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
