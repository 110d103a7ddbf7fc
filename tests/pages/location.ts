/*
 * Entries for addresses and places. Several are modals without a path of their own, so `pagePath`
 * and `taps` lead to them.
 */
import type { PageCases } from '../table/page-cases.ts';

export const cases: PageCases = {
  'add-address': { pagePath: 'my-address', taps: ['Edit address'], loadsAhead: true },
  'delivery-address': { englishTexts: ['Home'] },
  'locate-place-without-map': { pagePath: 'food-delivery-home', taps: ['Home'] },
  'location-detection': {},
  'my-address': {},
  'search-select': { pagePath: 'my-address', taps: ['Edit address', 'City'] },
  'select-top-category': {},
};
