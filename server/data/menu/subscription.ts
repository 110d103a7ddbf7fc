/*
 * Builds the submenu for subscriptions, a parent entry without a `url` whose links are in
 * `subCategory`.
 */
import { customers, menuItem, everybody } from './entry.ts';

/**
 * The audience is set per link: history and vacation take `customers`, both plan pages
 * `everybody`. The vacation key lacks the `appmenu.subscription` prefix, so a search by prefix
 * misses it.
 */
export const subscription = menuItem(everybody, {
  key: 'appmenu.subscription',
  iconName: 'repeat-outline',
  subCategory: [
    menuItem(customers, {
      key: 'appmenu.subscription.history',
      url: '/subscription-history',
      iconName: 'list-outline',
    }),
    menuItem(customers, { key: 'appmenu.vacation', url: '/vacation-page', iconName: 'airplane-outline' }),
    menuItem(everybody, {
      key: 'appmenu.subscription.mealplans',
      url: '/our-meal-and-plans',
      iconName: 'restaurant-outline',
    }),
    menuItem(everybody, {
      key: 'appmenu.subscription.corporateplans',
      url: '/corporate-plans',
      iconName: 'business-outline',
    }),
  ],
});
