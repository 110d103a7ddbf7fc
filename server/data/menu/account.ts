import { customers, entry } from './entry.ts';

export const account = entry(customers, {
  key: 'appmenu.myaccount',
  iconName: 'person-outline',
  subCategory: [
    entry(customers, { key: 'appmenu.myaccount.addresses', url: '/my-address', iconName: 'location-outline' }),
  ],
});
