import type { Lines } from '../table/lines.ts';

const delivered = { id: 40046 };

export const lines: Lines = {
  'food-delivery-order-list': {},
  'day-picker': { at: 'food-delivery-order-list', taps: [/\d{4}$/] },
  'food-delivery-order-details': { state: delivered },
  'food-delivery-order-cancellation-modal': { state: { orderDetails: { Id: 40067, Items: [] } } },
};
