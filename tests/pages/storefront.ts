import type { Lines } from '../table/lines.ts';

export const lines: Lines = {
  'food-delivery-home': {},
  'food-delivery-search': {},
};
