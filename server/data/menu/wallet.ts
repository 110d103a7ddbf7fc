/*
 * Builds the submenu for the wallet: account statements, reports, money requests and transfers,
 * the password and reward points. The parent has no `url` and only groups these links.
 */
import { customers, menuItem } from './entry.ts';

/**
 * Parent and links are all passed `customers`, unlike the groups for shop, subscriptions and
 * support, which mix two audiences. The keys for the cashback statement and the reward points
 * don't start with `appmenu.wallet.`, so the prefix alone doesn't find the whole group.
 */
export const wallet = menuItem(customers, {
  key: 'appmenu.wallet',
  iconName: 'wallet-outline',
  subCategory: [
    menuItem(customers, {
      key: 'appmenu.wallet.accountstatement',
      url: '/wallet-account-statement',
      iconName: 'list-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.cashbackwallet.accountstatement',
      url: '/cashbackwallet-account-statement',
      iconName: 'pricetag-outline',
    }),
    menuItem(customers, {
      key: 'appmenu.wallet.addmoneyreport',
      url: '/add-money-report',
      iconName: 'download-outline',
    }),
    menuItem(customers, { key: 'appmenu.wallet.addmoney', url: '/add-money', iconName: 'add-circle-outline' }),
    menuItem(customers, { key: 'appmenu.wallet.encashreport', url: '/encash-report', iconName: 'push-outline' }),
    menuItem(customers, { key: 'appmenu.wallet.encashrequest', url: '/encash-request', iconName: 'cash-outline' }),
    menuItem(customers, { key: 'appmenu.wallet.fundtransfer', url: '/fund-transfer', iconName: 'paper-plane-outline' }),
    menuItem(customers, {
      key: 'appmenu.wallet.changepassword',
      url: '/wallet-change-password',
      iconName: 'key-outline',
    }),
    menuItem(customers, { key: 'appmenu.rewardpoints', url: '/reward-points', iconName: 'ribbon-outline' }),
  ],
});
