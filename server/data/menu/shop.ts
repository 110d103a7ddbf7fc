import { entry, everybody } from './entry.ts';

export const shop = entry(everybody, {
  key: 'appmenu.ecommerce',
  iconName: 'bag-outline',
  subCategory: [entry(everybody, { key: 'appmenu.ecommerce.home', url: '/app', iconName: 'storefront-outline' })],
});
