/*
 * Pairs the paths of general pages, such as the dashboard, notifications and terms, with functions
 * that import their modules. A key becomes the `path` of a route in `createRoutes`, so it follows
 * the router's syntax and can hold a parameter.
 */
import type { PageModules } from './page-modules.ts';

/**
 * In `folder/:id` the second segment is a parameter: `folder/7` opens the folder page with `id`
 * set to the string "7", while `folder` alone doesn't match. Links have to spell a path exactly as
 * its key does, including `comming-soon`.
 */
export const shell: PageModules = {
  'about-terms-privacy': () => import('../../pages/shell/about-terms-privacy/about-terms-privacy.module.ts'),
  'award-details': () => import('../../pages/shell/award-details/award-details.module.ts'),
  'comming-soon': () => import('../../components/popups/comming-soon/comming-soon.module.ts'),
  dashboard: () => import('../../pages/shell/dashboard/dashboard.module.ts'),
  'external-link': () => import('../../pages/shell/external-link/external-link.module.ts'),
  'folder/:id': () => import('../../pages/shell/folder/folder.module.ts'),
  'no-access': () => import('../../pages/shell/no-access/no-access.module.ts'),
  notification: () => import('../../pages/shell/notification/notification.module.ts'),
  'on-boarding-screen': () => import('../../pages/shell/on-boarding-screen/on-boarding-screen.module.ts'),
  'pop-up-model': () => import('../../pages/shell/pop-up-model/pop-up-model.module.ts'),
  'splash-screen': () => import('../../pages/shell/splash-screen/splash-screen.module.ts'),
  'update-app': () => import('../../pages/shell/update-app/update-app.module.ts'),
  'view-image': () => import('../../pages/shell/view-image/view-image.module.ts'),
};
