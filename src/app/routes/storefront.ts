/*
 * Pairs the paths of the food delivery lists and search with functions that import their modules.
 */
import type { PageModules } from './page-modules.ts';

/**
 * The category list and the search have a second path in `tabs.module.ts`, where they appear
 * inside the tabs as `categories` and `search`. A change to either module therefore shows in both
 * places.
 */
export const storefront: PageModules = {
  'food-delivery-brand-list': () =>
    import('../../pages/storefront/food-delivery-brand-list/food-delivery-brand-list.module.ts'),
  'food-delivery-category-list': () =>
    import('../../pages/storefront/food-delivery-category-list/food-delivery-category-list.module.ts'),
  'food-delivery-favourite-items': () =>
    import('../../pages/storefront/food-delivery-favourite-items/food-delivery-favourite-items.module.ts'),
  'food-delivery-near-by-vendor': () =>
    import('../../pages/storefront/food-delivery-near-by-vendor/food-delivery-near-by-vendor.module.ts'),
  'food-delivery-preferred-vendor': () =>
    import('../../pages/storefront/food-delivery-preferred-vendor/food-delivery-preferred-vendor.module.ts'),
  'food-delivery-search': () => import('../../pages/storefront/food-delivery-search/food-delivery-search.module.ts'),
};
