import type { Demo } from '../fixtures.ts';
import type { Line, Lines } from '../table/lines.ts';

/** Without passwords the pages open at once. */
const open: Line = { given: (demo: Demo) => demo.do('operator', 'changes wallets', { keys: { hasPasswords: false } }) };

export const lines: Lines = {
  'add-meney-report-filter': { ...open, leadsTo: 'add-money-report' },
  'add-money': {},
  'add-money-report': open,
  'authantication-for-wallet': { at: 'wallet-account-statement' },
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
