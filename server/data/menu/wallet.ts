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
  ],
});
