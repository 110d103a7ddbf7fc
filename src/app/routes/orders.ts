/*
 * Lists the pages about orders, returns and shipments as pairs of a path and a function that
 * imports the page's module. Reading the record loads none of them; `createRoutes` can turn such
 * pairs into lazy routes.
 */
import type { PageModules } from './page-modules.ts';

/**
 * A module fits in here only if its default export is a class, because `PageModules` expects a
 * promise of `{ default: Type }`. The module of `food-delivery-order-list` also serves the tab
 * with the same path in `tabs.module.ts`.
 */
export const orders: PageModules = {
  'customer-return-request': () =>
    import('../../pages/orders/customer-return-request/customer-return-request.module.ts'),
  'food-delivery-order-cancellation-modal': () =>
    import('../../pages/orders/food-delivery-order-cancellation-modal/food-delivery-order-cancellation-modal.module.ts'),
  'food-delivery-order-details': () =>
    import('../../pages/orders/food-delivery-order-details/food-delivery-order-details.module.ts'),
  'food-delivery-order-list': () =>
    import('../../pages/orders/food-delivery-order-list/food-delivery-order-list.module.ts'),
  'order-detail-track': () => import('../../pages/orders/order-detail-track/order-detail-track.module.ts'),
  'order-details': () => import('../../pages/orders/order-details/order-details.module.ts'),
  'order-list': () => import('../../pages/orders/order-list/order-list.module.ts'),
  'order-return': () => import('../../pages/orders/order-return/order-return.module.ts'),
  shipments: () => import('../../pages/orders/shipments/shipments.module.ts'),
  'subscription-order-details': () =>
    import('../../pages/orders/subscription-order-details/subscription-order-details.module.ts'),
};
