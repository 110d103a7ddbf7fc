import type { PageModules } from './page-modules.ts';

export const foodOrder: PageModules = {
  'coupon-applied-success': () =>
    import('../../components/popups/coupon-applied-success/coupon-applied-success.module.ts'),
  'coupons-list': () => import('../../components/popups/coupons-list/coupons-list.module.ts'),
  'delivery-charges-popup': () =>
    import('../../components/popups/delivery-charges-popup/delivery-charges-popup.module.ts'),
  'delivery-time-slot': () => import('../../components/popups/delivery-time-slot/delivery-time-slot.module.ts'),
  'food-delivery-payment': () => import('../../pages/food-order/food-delivery-payment/food-delivery-payment.module.ts'),
  'food-delivery-payment-information': () =>
    import('../../pages/food-order/food-delivery-payment-information/food-delivery-payment-information.module.ts'),
  'food-delivery-shopping-cart': () =>
    import('../../pages/food-order/food-delivery-shopping-cart/food-delivery-shopping-cart.module.ts'),
  'food-delivery-vendor-details': () =>
    import('../../pages/food-order/food-delivery-vendor-details/food-delivery-vendor-details.module.ts'),
  'food-delivery-vendor-details-reviews': () =>
    import('../../pages/food-order/food-delivery-vendor-details-reviews/food-delivery-vendor-details-reviews.module.ts'),
  'success-failure': () => import('../../components/popups/success-failure/success-failure.module.ts'),
};
