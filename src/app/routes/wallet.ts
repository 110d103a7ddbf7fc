/*
 * Pairs the wallet's paths, for adding, transferring and encashing money and for statements, with
 * functions that import their modules. An import starts when its function is called, so the record
 * itself costs no page code.
 */
import type { PageModules } from './page-modules.ts';

/**
 * The key is what a URL has to match, letter for letter, as in `add-meney-report-filter`. Keys and
 * folder names agree here, but nothing ties them together: a renamed folder changes only the
 * import, while a renamed key also breaks the links to the page.
 */
export const wallet: PageModules = {
  'add-meney-report-filter': () =>
    import('../../pages/wallet/add-meney-report-filter/add-meney-report-filter.module.ts'),
  'add-money': () => import('../../pages/wallet/add-money/add-money.module.ts'),
  'add-money-report': () => import('../../pages/wallet/add-money-report/add-money-report.module.ts'),
  'cashbackwallet-account-statement': () =>
    import('../../pages/wallet/cashbackwallet-account-statement/cashbackwallet-account-statement.module.ts'),
  'encash-filter-reports': () => import('../../pages/wallet/encash-filter-reports/encash-filter-reports.module.ts'),
  'encash-report': () => import('../../pages/wallet/encash-report/encash-report.module.ts'),
  'encash-request': () => import('../../pages/wallet/encash-request/encash-request.module.ts'),
  'fund-transfer': () => import('../../pages/wallet/fund-transfer/fund-transfer.module.ts'),
  'reward-points': () => import('../../pages/wallet/reward-points/reward-points.module.ts'),
  'verify-ewallet-password': () =>
    import('../../components/popups/verify-ewallet-password/verify-ewallet-password.module.ts'),
  'wallet-account-statement': () =>
    import('../../pages/wallet/wallet-account-statement/wallet-account-statement.module.ts'),
  'wallet-account-statement-filter': () =>
    import('../../pages/wallet/wallet-account-statement-filter/wallet-account-statement-filter.module.ts'),
  'wallet-change-password': () => import('../../pages/wallet/wallet-change-password/wallet-change-password.module.ts'),
};
