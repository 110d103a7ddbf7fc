import type { Lines } from '../table/lines.ts';

const tiffin = { productId: 137001 };

/** Its choices, and on to the price. */
const review = [/^(Duration|المدة)/, /^1 week/, /^(Delivery time|وقت التوصيل)/, /^7:00/, 'Review your plan'];

export const lines: Lines = {
  'delivery-dates': { at: 'subscription-page', state: tiffin, taps: [...review, /^6/] },
  'product-subscription-meal-plan': { at: 'subscription-page', state: tiffin, taps: ['View'] },
  'subscription-modal': {},
  'subscription-page': { state: tiffin, fixed: ['Subscription', 'Free trial'] },
  'subscription-review-page': { at: 'subscription-page', state: tiffin, taps: review, fixed: ['Subscription'] },
  'subscription-success-page': { state: { status: false } },
  'day-sheet': { at: 'subscription-page', state: tiffin, taps: ['Days of the month'] },
};
