import type { Demo } from '../fixtures.ts';
import { bram, type Line, type Lines } from '../table/lines.ts';

const lamb = { 111041: 1 };
const withCart: Line = {
  as: bram,
  async given(demo: Demo) {
    await demo.do('customer', 'fills cart', { customerId: bram, dishes: lamb });
    await demo.do('customer', 'decides', { customerId: bram, addressId: 2011 });
  },
};
const checkout: Line = {
  ...withCart,
  at: 'food-delivery-payment-information',
  state: { deliveryMethodId: 1, vendorId: 11 },
};

export const lines: Lines = {
  'coupon-applied-success': { ...checkout, taps: ['Apply', '$50 Off'] },
  'coupons-list': { ...checkout, taps: ['Apply'] },
  'delivery-charges-popup': {},
  'delivery-time-slot': {},
  'food-delivery-payment': {
    ...withCart,
    state: { checkoutRawData: { VendorId: 11 }, orderTotal: '$ 500.00', orderTotalInt: 500 },
  },
  'food-delivery-payment-information': checkout,
  'food-delivery-shopping-cart': withCart,
  'food-delivery-vendor-details': { state: { Id: '1' } },
  'food-delivery-vendor-details-reviews': { state: { vendorID: '1' } },
  'success-failure': { leadsTo: 'no-access;before=visit' },
  'verify-ewallet-password': { ...checkout, taps: ['Use wallet'] },
};
