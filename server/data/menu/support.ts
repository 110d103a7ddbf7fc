/*
 * Builds the submenu for help and contact as a single entry that `appMenu` places between `wallet`
 * and `information`.
 */
import { customers, menuItem, everybody } from './entry.ts';

/**
 * Only the ticket list is passed `customers`; the group and its other links are passed
 * `everybody`, so a new link needs its own choice of audience.
 */
export const support = menuItem(everybody, {
  key: 'appmenu.support',
  iconName: 'help-buoy-outline',
  subCategory: [
    menuItem(everybody, {
      key: 'appmenu.support.helpandsupport',
      url: '/help-and-support',
      iconName: 'help-circle-outline',
    }),
    menuItem(customers, { key: 'appmenu.support.tickets', url: '/tickets-list', iconName: 'ticket-outline' }),
    menuItem(everybody, { key: 'appmenu.support.enquiries', url: '/customer-support', iconName: 'chatbox-outline' }),
    menuItem(everybody, { key: 'appmenu.support.contactus', url: '/contact-us', iconName: 'call-outline' }),
    menuItem(everybody, { key: 'appmenu.support.grievances', url: '/grievances', iconName: 'megaphone-outline' }),
  ],
});
