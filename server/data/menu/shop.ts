/*
 * Builds the shop's submenu as one entry, which `appMenu` places between the order list and
 * `booking`. The parent has a `subCategory` but no `url`.
 */
import { customers, menuItem, everybody } from './entry.ts';

/**
 * The group is passed `everybody`, although only its home link is too; the other four entries are
 * passed `customers`.
 */
export const shop = menuItem(everybody, {
  key: 'appmenu.ecommerce',
  iconName: 'bag-outline',
  subCategory: [
    menuItem(everybody, { key: 'appmenu.ecommerce.home', url: '/app', iconName: 'storefront-outline' }),
    menuItem(customers, { key: 'appmenu.ecommerce.cart', url: '/shopping-cart', iconName: 'cart-outline' }),
    menuItem(customers, { key: 'appmenu.ecommerce.wishlist', url: '/wishlist', iconName: 'heart-outline' }),
    menuItem(customers, { key: 'appmenu.ecommerce.orders', url: '/order-list', iconName: 'receipt-outline' }),
    menuItem(customers, {
      key: 'appmenu.ecommerce.returns',
      url: '/customer-return-request',
      iconName: 'return-up-back-outline',
    }),
  ],
});
