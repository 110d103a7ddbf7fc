import type { AppMenuItem } from '../../../src/records/shell.ts';
import { account } from './account.ts';
import { booking } from './booking.ts';
import { customers, menuItem, everybody, guests } from './entry.ts';
import { information } from './information.ts';
import { shop } from './shop.ts';
import { subscription } from './subscription.ts';
import { support } from './support.ts';
import { wallet } from './wallet.ts';

/** The application's menu. Each entry with a submenu has its own file. */
export const appMenu: AppMenuItem[] = [
  menuItem(guests, { key: 'appmenu.signin', url: '/sign-in', iconName: 'log-in-outline' }),
  menuItem(everybody, {
    key: 'appmenu.home',
    url: '/app/tabs/food-delivery-home',
    isTab: true,
    iconName: 'home-outline',
  }),
  menuItem(customers, {
    key: 'appmenu.orders',
    url: '/app/tabs/food-delivery-order-list',
    isTab: true,
    iconName: 'receipt-outline',
  }),
  shop,
  booking,
  subscription,
  account,
  wallet,
  support,
  information,
  menuItem(everybody, { key: 'appmenu.whatsapp.support', url: 'support', iconName: 'chatbubbles-outline' }),
  menuItem(everybody, { key: 'appmenu.share', url: 'share-app', iconName: 'share-social-outline' }),
  menuItem(customers, { key: 'appmenu.signout', url: 'sign-out', iconName: 'log-out-outline' }),
];
