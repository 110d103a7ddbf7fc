/*
 * Entries for the shop with goods, from its lists to payment. The pages of the checkout share
 * `withGoods`, which fills the cart on the demo server, while pages about one product or category
 * get it through `state`.
 */
import type { Demo } from '../fixtures.ts';
import type { PageCase, PageCases } from '../table/page-cases.ts';

const category = JSON.stringify({ Id: 1508, Name: 'Clothes & shoes' });
const review = {
  CustomerName: 'Jorge K.',
  WrittenOnStr: '3 May 2026',
  Rating: 4.5,
  ReviewText: 'Too good to be short.',
};

const customerId = 1001;
/**
 * The goods come first and the addresses second, as the second command changes the cart that the
 * first has filled. `isInCheckout` goes along with the addresses.
 */
const withGoods: PageCase = {
  async prepare(demo: Demo) {
    await demo.runCommand('customer', 'fills goods cart', { customerId, goods: { 3001: 2, 3054: 1 } });
    const places = { billingId: 2001, addressId: 2002, isInCheckout: true };
    await demo.runCommand('customer', 'changes goods cart', { customerId, ...places });
  },
};
/**
 * Repeats the ids that `withGoods` gives the cart, 2001 for billing and 2002 for shipping; change
 * them together.
 */
const chosen = { selectedBillingAddressId: 2001, selectedShippingAddressId: 2002 };

export const cases: PageCases = {
  'add-comment': {},
  'add-rating-review': { state: { productItemId: 3070 } },
  'category-list': {},
  'email-to-friend': { state: { productItemId: 3070 } },
  'main-search-page': {},
  'manufactures-list': {},
  'order-success': {},
  payment: { ...withGoods, state: { checkoutRawData: chosen, orderTotal: '$ 345.00' } },
  'payment-information': withGoods,
  'product-details': { state: { productId: '3070' } },
  'product-filter': { leadsTo: 'app' },
  'product-listing': { state: { isCategories: true, selectedCategory: category } },
  'review-list': { state: { reviewList: JSON.stringify([review]), productName: '"Day pack"' } },
  'shipping-address': { ...withGoods, state: { orderTotal: '$ 345.00' } },
  shop: { pagePath: 'app' },
  'shopping-cart': withGoods,
  wishlist: {},
};
