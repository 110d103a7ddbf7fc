import type { PageModules } from './page-modules.ts';

export const account: PageModules = {
  'sign-up': () => import('../../pages/account/sign-up/sign-up.module.ts'),
  'verify-otp': () => import('../../pages/account/verify-otp/verify-otp.module.ts'),
};
