import type { PageModules } from './page-modules.ts';

export const information: PageModules = {
  'about-korvalo': () => import('../../pages/information/about-korvalo/about-korvalo.module.ts'),
  'cancelation-and-refund-policy': () =>
    import('../../pages/information/cancelation-and-refund-policy/cancelation-and-refund-policy.module.ts'),
  career: () => import('../../pages/information/career/career.module.ts'),
  'contact-us': () => import('../../pages/information/contact-us/contact-us.module.ts'),
  'corporate-plans': () => import('../../pages/information/corporate-plans/corporate-plans.module.ts'),
  'cookies-policy': () => import('../../pages/information/cookies-policy/cookies-policy.module.ts'),
  'download-app': () => import('../../pages/information/download-app/download-app.module.ts'),
  grievances: () => import('../../pages/information/grievances/grievances.module.ts'),
  'help-and-support': () => import('../../pages/information/help-and-support/help-and-support.module.ts'),
  'meal-and-plans': () => import('../../pages/information/meal-and-plans/meal-and-plans.module.ts'),
  'our-meal-and-plans': () => import('../../pages/information/our-meal-and-plans/our-meal-and-plans.module.ts'),
  'privacy-policy': () => import('../../pages/information/privacy-policy/privacy-policy.module.ts'),
  'terms-of-service': () => import('../../pages/information/terms-of-service/terms-of-service.module.ts'),
};
