import SignInPageModule from '../../pages/account/sign-in/sign-in.module.ts';
import FoodDeliveryHomePageModule from '../../pages/storefront/food-delivery-home/food-delivery-home.module.ts';
import type { PageModules } from './page-modules.ts';

/** The pages that can be the first one when the application starts. Every start loads this list, so keep it short. */
export const startPages = {
  app: () => import('../tabs/tabs.module.ts'),
  'app-setup': () => import('../../pages/shell/app-setup/app-setup.module.ts'),
  'connection-lost': () => import('../../pages/shell/connection-lost/connection-lost.module.ts'),
  'food-delivery-home': () => FoodDeliveryHomePageModule,
  'location-detection': () => import('../../pages/location/location-detection/location-detection.module.ts'),
  'select-country': () => import('../../pages/shell/select-country/select-country.module.ts'),
  'select-top-category': () => import('../../components/popups/select-top-category/select-top-category.module.ts'),
  'service-down': () => import('../../pages/shell/service-down/service-down.module.ts'),
  'sign-in': () => SignInPageModule,
} satisfies PageModules;
