import type { Lines } from '../table/lines.ts';

const tiffin = { productId: 137001 };

export const lines: Lines = {
  'product-subscription-meal-plan': { at: 'subscription-page', state: tiffin, taps: ['View'] },
  'subscription-modal': {},
  'subscription-page': { state: tiffin, fixed: ['Subscription', 'Free trial'] },
  'day-sheet': { at: 'subscription-page', state: tiffin, taps: ['Days of the month'] },
};
