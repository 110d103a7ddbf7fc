import type { PageCases } from '../table/page-cases.ts';

/** The texts of these pages exist in English only. */
export const cases: PageCases = {
  'about-korvalo': {},
  'cancelation-and-refund-policy': {},
  career: {},
  'contact-us': {},
  'cookies-policy': {},
  'corporate-plans': {},
  'download-app': {},
  grievances: {},
  'help-and-support': {},
  'meal-and-plans': { hasNoButtons: true },
  'our-meal-and-plans': {},
  'privacy-policy': {},
  'terms-of-service': {},
};
