import type { PageModules } from './page-modules.ts';

export const subscription: PageModules = {
  'subscription-modal': () => import('../../components/subscription-modal/subscription-modal.module.ts'),
  'subscription-page': () => import('../../pages/subscription/subscription-page/subscription-page.module.ts'),
  'subscription-review-page': () =>
    import('../../pages/subscription/subscription-review-page/subscription-review-page.module.ts'),
  'subscription-success-page': () =>
    import('../../pages/subscription/subscription-success-page/subscription-success-page.module.ts'),
};
