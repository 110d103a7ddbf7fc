import type { PageModules } from './page-modules.ts';

export const wallet: PageModules = {
  'add-meney-report-filter': () =>
    import('../../pages/wallet/add-meney-report-filter/add-meney-report-filter.module.ts'),
  'cashbackwallet-account-statement': () =>
    import('../../pages/wallet/cashbackwallet-account-statement/cashbackwallet-account-statement.module.ts'),
  'encash-filter-reports': () => import('../../pages/wallet/encash-filter-reports/encash-filter-reports.module.ts'),
  'verify-ewallet-password': () => import('../../components/verify-ewallet-password/verify-ewallet-password.module.ts'),
  'wallet-account-statement': () =>
    import('../../pages/wallet/wallet-account-statement/wallet-account-statement.module.ts'),
  'wallet-account-statement-filter': () =>
    import('../../pages/wallet/wallet-account-statement-filter/wallet-account-statement-filter.module.ts'),
};
