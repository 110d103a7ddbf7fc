import type { Lines } from '../table/lines.ts';

export const lines: Lines = {
  'add-address': { at: 'my-address', taps: ['Edit address'], asksAhead: true },
  'delivery-address': { fixed: ['Home'] },
  'locate-place-without-map': { at: 'food-delivery-home', taps: ['Home'] },
  'location-detection': {},
  'my-address': {},
  'search-select': { at: 'my-address', taps: ['Edit address', 'City'] },
  'select-top-category': {},
};
