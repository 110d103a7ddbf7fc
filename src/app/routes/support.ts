/*
 * Pairs the paths of support tickets and chats with functions that import their modules when
 * called.
 */
import type { PageModules } from './page-modules.ts';

/**
 * The annotation widens the keys to `string`, so TypeScript doesn't report a lookup with a path
 * that isn't in the list. `startPages` in `start.ts` uses `satisfies` instead and keeps its exact
 * keys.
 */
export const support: PageModules = {
  'add-support-page': () => import('../../pages/support/add-support-page/add-support-page.module.ts'),
  'customer-support': () => import('../../pages/support/customer-support/customer-support.module.ts'),
  'realtime-chat-orders-topics': () =>
    import('../../pages/support/realtime-chat-orders-topics/realtime-chat-orders-topics.module.ts'),
  'realtime-chat-screen': () => import('../../pages/support/realtime-chat-screen/realtime-chat-screen.module.ts'),
  'realtime-chat-topics': () => import('../../pages/support/realtime-chat-topics/realtime-chat-topics.module.ts'),
  'tickets-details': () => import('../../pages/support/tickets-details/tickets-details.module.ts'),
  'tickets-list': () => import('../../pages/support/tickets-list/tickets-list.module.ts'),
  'tickets-new': () => import('../../pages/support/tickets-new/tickets-new.module.ts'),
  'tickets-response-add': () => import('../../pages/support/tickets-response-add/tickets-response-add.module.ts'),
};
