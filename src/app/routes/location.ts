/*
 * Maps four address paths to functions that import their modules, so an import starts only when
 * its function is called, not when this record is read.
 */
import type { PageModules } from './page-modules.ts';

export const location: PageModules = {
  'add-address': () => import('../../components/popups/add-address/add-address.module.ts'),
  'delivery-address': () => import('../../pages/location/delivery-address/delivery-address.module.ts'),
  'locate-place-without-map': () =>
    import('../../components/popups/locate-place-without-map/locate-place-without-map.module.ts'),
  'my-address': () => import('../../pages/location/my-address/my-address.module.ts'),
};
