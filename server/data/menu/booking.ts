import { customers, entry, everybody } from './entry.ts';

export const booking = entry(everybody, {
  key: 'appmenu.servicebooking',
  iconName: 'construct-outline',
  subCategory: [
    entry(everybody, {
      key: 'appmenu.servicebooking.home',
      url: '/app/tabs/servicehome',
      iconName: 'construct-outline',
    }),
    entry(everybody, {
      key: 'appmenu.servicebooking.search',
      url: '/service-booking-search',
      iconName: 'search-outline',
    }),
    entry(everybody, {
      key: 'appmenu.servicebooking.services',
      url: '/service-booking-service-list',
      iconName: 'list-outline',
    }),
    entry(everybody, {
      key: 'appmenu.servicebooking.nearby',
      url: '/service-booking-nearby-vendors',
      iconName: 'people-outline',
    }),
    entry(customers, {
      key: 'appmenu.servicebooking.wishlist',
      url: '/service-booking-wishlist-services',
      iconName: 'heart-outline',
    }),
    entry(customers, {
      key: 'appmenu.servicebooking.cart',
      url: '/service-booking-cart',
      iconName: 'clipboard-outline',
    }),
    entry(customers, {
      key: 'appmenu.servicebooking.history',
      url: '/service-booking-history',
      iconName: 'calendar-outline',
    }),
    entry(customers, {
      key: 'appmenu.servicebooking.dashboard',
      url: '/service-booking-dashboard',
      iconName: 'speedometer-outline',
    }),
  ],
});
