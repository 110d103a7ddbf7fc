import { customers, entry, everybody } from './entry.ts';

export const subscription = entry(everybody, {
  key: 'appmenu.subscription',
  iconName: 'repeat-outline',
  subCategory: [
    entry(customers, { key: 'appmenu.subscription.history', url: '/subscription-history', iconName: 'list-outline' }),
    entry(customers, { key: 'appmenu.vacation', url: '/vacation-page', iconName: 'airplane-outline' }),
    entry(everybody, {
      key: 'appmenu.subscription.mealplans',
      url: '/our-meal-and-plans',
      iconName: 'restaurant-outline',
    }),
    entry(everybody, {
      key: 'appmenu.subscription.corporateplans',
      url: '/corporate-plans',
      iconName: 'business-outline',
    }),
  ],
});
