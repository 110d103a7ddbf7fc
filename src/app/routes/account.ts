import type { PageModules } from './page-modules.ts';

export const account: PageModules = {
  'verify-otp': () => import('../../pages/account/verify-otp/verify-otp.module.ts'),
};
