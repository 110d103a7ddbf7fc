import type { PageModules } from './page-modules.ts';

export const storefront: PageModules = {
  'food-delivery-search': () => import('../../pages/storefront/food-delivery-search/food-delivery-search.module.ts'),
};
