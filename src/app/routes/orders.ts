import type { PageModules } from './page-modules.ts';

export const orders: PageModules = {
  'food-delivery-order-cancellation-modal': () =>
    import('../../pages/orders/food-delivery-order-cancellation-modal/food-delivery-order-cancellation-modal.module.ts'),
  'food-delivery-order-details': () =>
    import('../../pages/orders/food-delivery-order-details/food-delivery-order-details.module.ts'),
  'food-delivery-order-list': () =>
    import('../../pages/orders/food-delivery-order-list/food-delivery-order-list.module.ts'),
};
