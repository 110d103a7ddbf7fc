import type { PageModules } from './page-modules.ts';

export const booking: PageModules = {
  'service-booking-cart': () => import('../../pages/booking/service-booking-cart/service-booking-cart.module.ts'),
  'service-booking-cart-add-address': () =>
    import('../../pages/booking/service-booking-cart-add-address/service-booking-cart-add-address.module.ts'),
  'service-booking-cart-add-services': () =>
    import('../../pages/booking/service-booking-cart-add-services/service-booking-cart-add-services.module.ts'),
  'service-booking-payment': () =>
    import('../../pages/booking/service-booking-payment/service-booking-payment.module.ts'),
  'service-booking-success': () =>
    import('../../pages/booking/service-booking-success/service-booking-success.module.ts'),
};
