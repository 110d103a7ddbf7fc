import type { Lines } from '../table/lines.ts';

const delivered = { id: 40046 };

export const lines: Lines = {
  'food-delivery-order-list': {},
  'day-picker': { at: 'food-delivery-order-list', taps: [/\d{4}$/] },
  'food-delivery-order-details': { state: delivered },
  'food-delivery-order-cancellation-modal': {
    at: 'food-delivery-order-details',
    state: { id: 40067 },
    taps: ['Cancel order'],
    leadsTo: 'food-delivery-order-cancellation-modal',
  },
};
