import { customers, entry } from './entry.ts';

export const subscription = entry(customers, {
  key: 'appmenu.subscription',
  iconName: 'repeat-outline',
  subCategory: [
    entry(customers, { key: 'appmenu.subscription.history', url: '/subscription-history', iconName: 'list-outline' }),
    entry(customers, { key: 'appmenu.vacation', url: '/vacation-page', iconName: 'airplane-outline' }),
  ],
});
