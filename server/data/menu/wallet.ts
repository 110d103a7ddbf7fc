import { customers, entry } from './entry.ts';

export const wallet = entry(customers, {
  key: 'appmenu.wallet',
  iconName: 'wallet-outline',
  subCategory: [
    entry(customers, {
      key: 'appmenu.wallet.accountstatement',
      url: '/wallet-account-statement',
      iconName: 'list-outline',
    }),
    entry(customers, {
      key: 'appmenu.cashbackwallet.accountstatement',
      url: '/cashbackwallet-account-statement',
      iconName: 'pricetag-outline',
    }),
    entry(customers, { key: 'appmenu.wallet.addmoneyreport', url: '/add-money-report', iconName: 'download-outline' }),
    entry(customers, { key: 'appmenu.wallet.addmoney', url: '/add-money', iconName: 'add-circle-outline' }),
    entry(customers, { key: 'appmenu.wallet.encashreport', url: '/encash-report', iconName: 'push-outline' }),
    entry(customers, { key: 'appmenu.wallet.encashrequest', url: '/encash-request', iconName: 'cash-outline' }),
    entry(customers, { key: 'appmenu.wallet.fundtransfer', url: '/fund-transfer', iconName: 'paper-plane-outline' }),
    entry(customers, { key: 'appmenu.wallet.changepassword', url: '/wallet-change-password', iconName: 'key-outline' }),
    entry(customers, { key: 'appmenu.rewardpoints', url: '/reward-points', iconName: 'ribbon-outline' }),
  ],
});
