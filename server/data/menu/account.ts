/*
 * Defines the account branch of the menu: a group without a url of its own, whose children each
 * lead to a page. `menuItem` completes every record, and it runs for the children first, because
 * they are arguments of the outer call.
 */
import { customers, menuItem } from './entry.ts';

/**
 * The group gets no description, as it has no url, while each child gets its key plus `.hint`. Two
 * children have keys outside `appmenu.myaccount`, so a label key can't be derived from the parent:
 * the hint of the last one is `appmenu.deleteaccount.hint`. The `customers` setting is repeated on
 * each child because `menuItem` does not hand it down.
 */
export const account = menuItem(customers, {
  key: 'appmenu.myaccount',
  iconName: 'person-outline',
  subCategory: [
    menuItem(customers, {
      key: 'appmenu.myaccount.customerprofile',
      url: '/edit-profile',
      iconName: 'person-circle-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.myaccount.changepassword',
      url: '/change-password',
      iconName: 'lock-closed-outline',
    }),
    menuItem(customers, { key: 'appmenu.myaccount.addresses', url: '/my-address', iconName: 'location-outline' }),
    menuItem(customers, {
      key: 'appmenu.myaccount.favouritevendors',
      url: '/food-delivery-preferred-vendor',
      iconName: 'bookmark-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.ecommerce.favouriteitems',
      url: '/food-delivery-favourite-items',
      iconName: 'heart-outline',
    }),
    menuItem(customers, { key: 'appmenu.deleteaccount', url: '/about-terms-privacy', iconName: 'trash-outline' }),
  ],
});
