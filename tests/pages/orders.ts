import type { Lines } from '../table/lines.ts';

const delivered = { id: 40046 };

export const lines: Lines = {
  'food-delivery-order-list': {},
  'day-picker': { at: 'food-delivery-order-list', taps: [/\d{4}$/] },
  'food-delivery-order-details': { state: delivered },
  'customer-return-request': {},
  'order-detail-track': { state: { orderDetails: JSON.stringify({ CustomOrderNumber: '40047' }) } },
  'order-details': { at: 'order-details;id=40035' },
  'order-cancel': { at: 'order-details;id=40063', taps: ['Cancel order'] },
  'order-list': {},
  'order-return': { at: 'order-return;id=40035' },
  shipments: { state: { productId: '4615' }, fixed: ['Shipment'] },
  'food-delivery-order-cancellation-modal': { state: { orderDetails: { Id: 40067, Items: [] } } },
  'subscription-order-details': {
    as: 1006, // has nothing but meal plans
    at: 'food-delivery-order-list',
    taps: [/^(Show all orders|عرض كل الطلبات)/, /^#\d+-/],
  },
};
