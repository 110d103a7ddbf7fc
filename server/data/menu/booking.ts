import { customers, entry, everybody } from './entry.ts';

export const booking = entry(everybody, {
  key: 'appmenu.servicebooking',
  iconName: 'construct-outline',
  subCategory: [
    entry(customers, {
      key: 'appmenu.servicebooking.cart',
      url: '/service-booking-cart',
      iconName: 'clipboard-outline',
    }),
  ],
});
