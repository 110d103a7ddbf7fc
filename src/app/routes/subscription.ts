/*
 * Pairs the subscription paths, from the review of a new subscription to its history and
 * vacations, with functions that import the modules on demand.
 */
import type { PageModules } from './page-modules.ts';

export const subscription: PageModules = {
  // This key is the beginning of most other keys here but doesn't hide them: the router compares
  // whole segments, so `subscription-history` is no match for `subscription`.
  subscription: () => import('../../pages/subscription/subscription/subscription.module.ts'),
  'subscription-history': () => import('../../pages/subscription/subscription-history/subscription-history.module.ts'),
  'subscription-report-details': () =>
    import('../../pages/subscription/subscription-report-details/subscription-report-details.module.ts'),
  'vacation-page': () => import('../../pages/subscription/vacation-page/vacation-page.module.ts'),
  'subscription-modal': () => import('../../components/popups/subscription-modal/subscription-modal.module.ts'),
  'subscription-page': () => import('../../pages/subscription/subscription-page/subscription-page.module.ts'),
  'subscription-review-page': () =>
    import('../../pages/subscription/subscription-review-page/subscription-review-page.module.ts'),
  'subscription-success-page': () =>
    import('../../pages/subscription/subscription-success-page/subscription-success-page.module.ts'),
};
