import type { ProductCategory } from '../../records/storefront.ts';

/** What the product list is opened with to show a category. */
export const categoryProducts = (category: ProductCategory) => ({
  selectedCategory: JSON.stringify(category),
  manufacturer: null,
  isManufacturer: false,
  isVendor: false,
  isCategories: true,
});
