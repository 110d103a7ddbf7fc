import type { PageModules } from './page-modules.ts';

export const shell: PageModules = {
  'comming-soon': () => import('../../components/comming-soon/comming-soon.module.ts'),
  'no-access': () => import('../../pages/shell/no-access/no-access.module.ts'),
  notification: () => import('../../pages/shell/notification/notification.module.ts'),
  'update-app': () => import('../../pages/shell/update-app/update-app.module.ts'),
};
