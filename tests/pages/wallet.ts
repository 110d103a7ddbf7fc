/*
 * Entries for the wallet and its reports. Those that spread or use `open` run with the passwords
 * switched off, and the filters lead back to their report.
 */
import type { Demo } from '../fixtures.ts';
import type { PageCase, PageCases } from '../table/page-cases.ts';

/** Switches the wallet's passwords off, so that its pages open without one. */
const open: PageCase = {
  prepare: (demo: Demo) => demo.runCommand('operator', 'changes wallets', { keys: { hasPasswords: false } }),
};

/**
 * 'authantication-for-wallet' visits the statement without `open`: with the passwords off, the
 * statement would open without asking for one.
 */
export const cases: PageCases = {
  'add-meney-report-filter': { ...open, leadsTo: 'add-money-report' },
  'add-money': {},
  'add-money-report': open,
  'authantication-for-wallet': { pagePath: 'wallet-account-statement' },
  'cashbackwallet-account-statement': open,
  'encash-filter-reports': { ...open, leadsTo: 'encash-report' },
  'encash-report': open,
  'encash-request': {},
  'fund-transfer': {},
  'reward-points': {},
  'wallet-account-statement': open,
  'wallet-account-statement-filter': { ...open, leadsTo: 'wallet-account-statement' },
  'wallet-change-password': {},
};
