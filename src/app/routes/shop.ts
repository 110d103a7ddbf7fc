/*
 * Gives the pages between browsing products and a finished order their paths, from lists and
 * product details to the cart, payment and `order-success`, along with reviews and the wishlist.
 * The values are functions, so building routes from this record loads no page; a module's import
 * starts when its function is called.
 */
import type { PageModules } from './page-modules.ts';

export const shop: PageModules = {
  'add-comment': () => import('../../pages/shop/add-comment/add-comment.module.ts'),
  'add-rating-review': () => import('../../pages/shop/add-rating-review/add-rating-review.module.ts'),
  'category-list': () => import('../../pages/shop/category-list/category-list.module.ts'),
  'email-to-friend': () => import('../../pages/shop/email-to-friend/email-to-friend.module.ts'),
  'main-search-page': () => import('../../pages/shop/main-search-page/main-search-page.module.ts'),
  'manufactures-list': () => import('../../pages/shop/manufactures-list/manufactures-list.module.ts'),
  'order-success': () => import('../../pages/shop/order-success/order-success.module.ts'),
  'payment-information': () => import('../../pages/shop/payment-information/payment-information.module.ts'),
  // The router compares whole segments between slashes, so `payment` doesn't catch the URL
  // `payment-information`, and the order of these two entries makes no difference.
  payment: () => import('../../pages/shop/payment/payment.module.ts'),
  'product-details': () => import('../../pages/shop/product-details/product-details.module.ts'),
  'product-filter': () => import('../../pages/shop/product-filter/product-filter.module.ts'),
  'product-listing': () => import('../../pages/shop/product-listing/product-listing.module.ts'),
  'review-list': () => import('../../pages/shop/review-list/review-list.module.ts'),
  'shipping-address': () => import('../../pages/shop/shipping-address/shipping-address.module.ts'),
  'shopping-cart': () => import('../../pages/shop/shopping-cart/shopping-cart.module.ts'),
  wishlist: () => import('../../pages/shop/wishlist/wishlist.module.ts'),
};
