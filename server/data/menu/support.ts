import { customers, entry, everybody } from './entry.ts';

export const support = entry(everybody, {
  key: 'appmenu.support',
  iconName: 'help-buoy-outline',
  subCategory: [
    entry(everybody, {
      key: 'appmenu.support.helpandsupport',
      url: '/help-and-support',
      iconName: 'help-circle-outline',
    }),
    entry(customers, { key: 'appmenu.support.tickets', url: '/tickets-list', iconName: 'ticket-outline' }),
    entry(everybody, { key: 'appmenu.support.enquiries', url: '/customer-support', iconName: 'chatbox-outline' }),
    entry(everybody, { key: 'appmenu.support.contactus', url: '/contact-us', iconName: 'call-outline' }),
    entry(everybody, { key: 'appmenu.support.grievances', url: '/grievances', iconName: 'megaphone-outline' }),
  ],
});
