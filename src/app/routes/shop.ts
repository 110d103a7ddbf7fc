import type { PageModules } from './page-modules.ts';

export const shop: PageModules = {
  'category-list': () => import('../../pages/shop/category-list/category-list.module.ts'),
  'manufactures-list': () => import('../../pages/shop/manufactures-list/manufactures-list.module.ts'),
  'product-details': () => import('../../pages/shop/product-details/product-details.module.ts'),
  'product-filter': () => import('../../pages/shop/product-filter/product-filter.module.ts'),
  'product-listing': () => import('../../pages/shop/product-listing/product-listing.module.ts'),
};
