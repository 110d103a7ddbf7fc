import { NgModule } from '@angular/core';
import { childRoutes } from '../../utility/child-routes.ts';
import { TabsPage } from './tabs.page.ts';

const home = () => import('../../pages/storefront/food-delivery-home/food-delivery-home.module.ts');

/**
 * The pages below /app/tabs, and at /app the general shop. Most of them also have an address of their own, where a
 * browser shows them.
 */
@NgModule({
  providers: [
    childRoutes([
      {
        path: 'tabs',
        component: TabsPage,
        children: [
          { path: '', pathMatch: 'full', loadChildren: home },
          { path: 'appmenu', loadChildren: () => import('../../pages/shell/appmenu/appmenu.module.ts') },
          {
            path: 'categories',
            loadChildren: () =>
              import('../../pages/storefront/food-delivery-category-list/food-delivery-category-list.module.ts'),
          },
          { path: 'food-delivery-home', loadChildren: home },
          {
            path: 'food-delivery-order-list',
            loadChildren: () =>
              import('../../pages/orders/food-delivery-order-list/food-delivery-order-list.module.ts'),
          },
          { path: 'profile', loadChildren: () => import('../../pages/account/edit-profile/edit-profile.module.ts') },
          {
            path: 'search',
            loadChildren: () => import('../../pages/storefront/food-delivery-search/food-delivery-search.module.ts'),
          },
          {
            path: 'servicehome',
            loadChildren: () => import('../../pages/booking/servicehome/servicehome.module.ts'),
          },
        ],
      },
      { path: '', pathMatch: 'full', loadChildren: () => import('../../pages/shop/home/home.module.ts') },
    ]),
  ],
})
export default class TabsModule {}
