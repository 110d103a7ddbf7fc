import type { PageModules } from './page-modules.ts';

export const booking: PageModules = {
  'search-results': () => import('../../pages/booking/search-results/search-results.module.ts'),
  'service-booking-cart': () => import('../../pages/booking/service-booking-cart/service-booking-cart.module.ts'),
  'service-booking-cart-add-address': () =>
    import('../../pages/booking/service-booking-cart-add-address/service-booking-cart-add-address.module.ts'),
  'service-booking-cart-add-services': () =>
    import('../../pages/booking/service-booking-cart-add-services/service-booking-cart-add-services.module.ts'),
  'service-booking-payment': () =>
    import('../../pages/booking/service-booking-payment/service-booking-payment.module.ts'),
  'service-booking-search': () => import('../../pages/booking/service-booking-search/service-booking-search.module.ts'),
  'service-booking-service-category-list': () =>
    import('../../pages/booking/service-booking-service-category-list/service-booking-service-category-list.module.ts'),
  'service-booking-service-list': () =>
    import('../../pages/booking/service-booking-service-list/service-booking-service-list.module.ts'),
  'service-booking-wishlist-services': () =>
    import('../../pages/booking/service-booking-wishlist-services/service-booking-wishlist-services.module.ts'),
  'service-booking-success': () =>
    import('../../pages/booking/service-booking-success/service-booking-success.module.ts'),
  'service-booking-nearby-vendors': () =>
    import('../../pages/booking/service-booking-nearby-vendors/service-booking-nearby-vendors.module.ts'),
  'service-booking-option-date-picker-modal': () =>
    import('../../pages/booking/service-booking-option-date-picker-modal/service-booking-option-date-picker-modal.module.ts'),
  'service-booking-options': () =>
    import('../../pages/booking/service-booking-options/service-booking-options.module.ts'),
  'service-booking-vendor-details': () =>
    import('../../pages/booking/service-booking-vendor-details/service-booking-vendor-details.module.ts'),
  'service-booking-vendor-list': () =>
    import('../../pages/booking/service-booking-vendor-list/service-booking-vendor-list.module.ts'),
  'service-booking-vendor-service-reviews': () =>
    import('../../pages/booking/service-booking-vendor-service-reviews/service-booking-vendor-service-reviews.module.ts'),
  'cancel-service-booking': () => import('../../pages/booking/cancel-service-booking/cancel-service-booking.module.ts'),
  'service-booking-dashboard': () =>
    import('../../pages/booking/service-booking-dashboard/service-booking-dashboard.module.ts'),
  'service-booking-history': () =>
    import('../../pages/booking/service-booking-history/service-booking-history.module.ts'),
  'service-booking-history-calendar': () =>
    import('../../pages/booking/service-booking-history-calendar/service-booking-history-calendar.module.ts'),
  'service-booking-history-details': () =>
    import('../../pages/booking/service-booking-history-details/service-booking-history-details.module.ts'),
};
