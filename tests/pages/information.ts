import type { Lines } from '../table/lines.ts';

/** Their texts exist in English only. */
export const lines: Lines = {
  'about-korvalo': {},
  'cancelation-and-refund-policy': {},
  career: {},
  'contact-us': {},
  'cookies-policy': {},
  'corporate-plans': {},
  'download-app': {},
  grievances: {},
  'help-and-support': {},
  'meal-and-plans': { isScenery: true },
  'our-meal-and-plans': {},
  'privacy-policy': {},
  'terms-of-service': {},
};
