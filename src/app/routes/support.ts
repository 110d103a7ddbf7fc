import type { PageModules } from './page-modules.ts';

export const support: PageModules = {
  'realtime-chat-orders-topics': () =>
    import('../../pages/support/realtime-chat-orders-topics/realtime-chat-orders-topics.module.ts'),
  'realtime-chat-screen': () => import('../../pages/support/realtime-chat-screen/realtime-chat-screen.module.ts'),
  'realtime-chat-topics': () => import('../../pages/support/realtime-chat-topics/realtime-chat-topics.module.ts'),
};
