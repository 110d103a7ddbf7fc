/*
 * Defines the service booking branch of the menu, which mixes entries for everybody with entries
 * for signed-in customers. `menuItem` turns each short description into a full record and adds the
 * visibility flags; the finished children then become the `subCategory` of the group.
 */
import { customers, menuItem, everybody } from './entry.ts';

/**
 * The group is for everybody because its first four children are: home, search, services and
 * nearby. The other four, from the wishlist to the dashboard, carry `customers` themselves, since
 * the setting of the group does not reach them. A new child therefore has to choose its own
 * setting. With a url and no `subCategory`, it also needs a hint label:
 * `appmenu.servicebooking.cart` refers to `appmenu.servicebooking.cart.hint`.
 */
export const booking = menuItem(everybody, {
  key: 'appmenu.servicebooking',
  iconName: 'construct-outline',
  subCategory: [
    menuItem(everybody, {
      key: 'appmenu.servicebooking.home',
      url: '/app/tabs/servicehome',
      iconName: 'construct-outline',
    }),
    menuItem(everybody, {
      key: 'appmenu.servicebooking.search',
      url: '/service-booking-search',
      iconName: 'search-outline',
    }),
    menuItem(everybody, {
      key: 'appmenu.servicebooking.services',
      url: '/service-booking-service-list',
      iconName: 'list-outline',
    }),
    menuItem(everybody, {
      key: 'appmenu.servicebooking.nearby',
      url: '/service-booking-nearby-vendors',
      iconName: 'people-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.servicebooking.wishlist',
      url: '/service-booking-wishlist-services',
      iconName: 'heart-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.servicebooking.cart',
      url: '/service-booking-cart',
      iconName: 'clipboard-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.servicebooking.history',
      url: '/service-booking-history',
      iconName: 'calendar-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.servicebooking.dashboard',
      url: '/service-booking-dashboard',
      iconName: 'speedometer-outline',
    }),
  ],
});
