import { customers, entry } from './entry.ts';

export const account = entry(customers, {
  key: 'appmenu.myaccount',
  iconName: 'person-outline',
  subCategory: [
    entry(customers, {
      key: 'appmenu.myaccount.customerprofile',
      url: '/edit-profile',
      iconName: 'person-circle-outline',
    }),
    entry(customers, {
      key: 'appmenu.myaccount.changepassword',
      url: '/change-password',
      iconName: 'lock-closed-outline',
    }),
    entry(customers, { key: 'appmenu.myaccount.addresses', url: '/my-address', iconName: 'location-outline' }),
    entry(customers, {
      key: 'appmenu.myaccount.favouritevendors',
      url: '/food-delivery-preferred-vendor',
      iconName: 'bookmark-outline',
    }),
    entry(customers, {
      key: 'appmenu.ecommerce.favouriteitems',
      url: '/food-delivery-favourite-items',
      iconName: 'heart-outline',
    }),
    entry(customers, { key: 'appmenu.deleteaccount', url: '/about-terms-privacy', iconName: 'trash-outline' }),
  ],
});
