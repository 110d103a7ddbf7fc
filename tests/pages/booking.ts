import type { Demo } from '../fixtures.ts';
import type { Line, Lines } from '../table/lines.ts';

const customerId = 1001;
const withServiceCart: Line = {
  async given(demo: Demo) {
    const visit = { providerId: 1112, serviceId: 1718, days: 3, addressId: 2001 };
    await demo.do('customer', 'chooses service', { ...visit, customerId });
  },
};
const cart = { TempOrderNo: 70_001, NetAmount: 42, PaidAmount: 42, Services: [] };

export const lines: Lines = {
  'service-booking-cart': withServiceCart,
  'service-booking-cart-add-address': {},
  'service-booking-cart-add-services': { ...withServiceCart, at: 'service-booking-cart', taps: ['Add services'] },
  'service-booking-payment': { ...withServiceCart, state: { cartViewDetails: JSON.stringify(cart) } },
  'service-booking-success': {},
};
