import { customers, entry, everybody } from './entry.ts';

export const shop = entry(everybody, {
  key: 'appmenu.ecommerce',
  iconName: 'bag-outline',
  subCategory: [
    entry(everybody, { key: 'appmenu.ecommerce.home', url: '/app', iconName: 'storefront-outline' }),
    entry(customers, { key: 'appmenu.ecommerce.cart', url: '/shopping-cart', iconName: 'cart-outline' }),
    entry(customers, { key: 'appmenu.ecommerce.wishlist', url: '/wishlist', iconName: 'heart-outline' }),
    entry(customers, { key: 'appmenu.ecommerce.orders', url: '/order-list', iconName: 'receipt-outline' }),
    entry(customers, {
      key: 'appmenu.ecommerce.returns',
      url: '/customer-return-request',
      iconName: 'return-up-back-outline',
    }),
  ],
});
