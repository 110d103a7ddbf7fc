import type { PageModules } from './page-modules.ts';

export const account: PageModules = {
  'change-password': () => import('../../pages/account/change-password/change-password.module.ts'),
  'edit-profile': () => import('../../pages/account/edit-profile/edit-profile.module.ts'),
  'forgot-password': () => import('../../pages/account/forgot-password/forgot-password.module.ts'),
  'signup-success': () => import('../../pages/account/signup-success/signup-success.module.ts'),
  'sign-up': () => import('../../pages/account/sign-up/sign-up.module.ts'),
  'social-sign-in': () => import('../../pages/account/social-sign-in/social-sign-in.module.ts'),
  'verify-mobile': () => import('../../pages/account/verify-mobile/verify-mobile.module.ts'),
  'verify-otp': () => import('../../pages/account/verify-otp/verify-otp.module.ts'),
};
