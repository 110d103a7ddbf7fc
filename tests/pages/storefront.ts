/*
 * Entries for browsing food: brands, categories, favourites and vendors. Only 'sort-sheet' has no
 * path and is opened from the home page.
 */
import type { PageCases } from '../table/page-cases.ts';

export const cases: PageCases = {
  'food-delivery-brand-list': {},
  'food-delivery-category-list': { state: { showBack: true } },
  'food-delivery-favourite-items': {},
  'food-delivery-home': {},
  'food-delivery-near-by-vendor': { state: { searchFrom: 'homeCategory', categoryId: '1' } },
  'food-delivery-preferred-vendor': {},
  'food-delivery-search': {},
  'sort-sheet': { pagePath: 'food-delivery-home', taps: ['Sort'] },
};
