import type { PageModules } from './page-modules.ts';

export const shell: PageModules = {
  'app-setup': () => import('../../pages/shell/app-setup/app-setup.module.ts'),
  'comming-soon': () => import('../../components/comming-soon/comming-soon.module.ts'),
  'no-access': () => import('../../pages/shell/no-access/no-access.module.ts'),
  notification: () => import('../../pages/shell/notification/notification.module.ts'),
  'update-app': () => import('../../pages/shell/update-app/update-app.module.ts'),
};
