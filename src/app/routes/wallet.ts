import type { PageModules } from './page-modules.ts';

export const wallet: PageModules = {
  'verify-ewallet-password': () => import('../../components/verify-ewallet-password/verify-ewallet-password.module.ts'),
};
