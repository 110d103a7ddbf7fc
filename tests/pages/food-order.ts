/*
 * Entries for ordering food, from a vendor's menu to payment. Three layers build on each other:
 * `cartWith` fills Bram's cart, `atCheckout` names the page and its state, and `checkout` joins
 * both for the modals that open from there.
 */
import type { Demo } from '../fixtures.ts';
import { bram, type PageCase, type PageCases } from '../table/page-cases.ts';

const [lamb, taxedOysters] = [111041, 112012];
/**
 * Signs Bram in and fills the cart of the same customer; with two different customers the page
 * would show another cart. The dish becomes a computed key, so `cartWith(111041)` orders `{
 * 111041: 1 }`.
 */
const cartWith = (dish: number): PageCase => ({
  customerId: bram,
  async prepare(demo: Demo) {
    await demo.runCommand('customer', 'fills cart', { customerId: bram, dishes: { [dish]: 1 } });
    await demo.runCommand('customer', 'changes cart', { customerId: bram, addressId: 2011 });
  },
});
const withCart = cartWith(lamb);
/**
 * Kept apart from the cart, so that 'break-up' can combine it with the taxed dish and find a 'Tax'
 * line to tap.
 */
const atCheckout = {
  pagePath: 'food-delivery-payment-information',
  state: { deliveryMethodId: 1, vendorId: 11 },
};
const checkout: PageCase = { ...withCart, ...atCheckout };

export const cases: PageCases = {
  'break-up': { ...cartWith(taxedOysters), ...atCheckout, taps: ['Tax'] },
  'coupon-applied-success': { ...checkout, taps: ['Apply', /^\$\s?50/] },
  'coupons-list': { ...checkout, taps: ['Apply'] },
  'delivery-charges-popup': {},
  'delivery-time-slot': {},
  'food-delivery-payment': {
    ...withCart,
    state: { checkoutRawData: { VendorId: 11 }, orderTotal: '$ 500.00', orderTotalInt: 500 },
  },
  'food-delivery-payment-information': checkout,
  'food-delivery-product-attribute': { pagePath: 'food-delivery-home', taps: ['Margherita'] },
  'food-delivery-shopping-cart': withCart,
  'food-delivery-vendor-details': { state: { Id: '1' } },
  'food-delivery-vendor-details-reviews': { state: { vendorID: '1' } },
  'menu-categories': { pagePath: 'food-delivery-vendor-details', state: { Id: '1' }, taps: ['Categories'] },
  'photo-viewer': { pagePath: 'food-delivery-home', taps: ['Margherita', 'Enlarge the picture'] },
  'success-failure': { leadsTo: 'no-access;before=visit' },
  'verify-ewallet-password': { ...checkout, taps: ['Use wallet'] },
};
