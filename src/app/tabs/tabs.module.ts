/*
 * Defines the routes below `app`, the path under which `startPages` loads this module. `app/tabs`
 * shows `TabsPage` with a child page inside it, for example `app/tabs/search`, while `app` alone
 * opens the shop's home page without the tabs.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../utility/pages/child-routes.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { createRoutes } from '../routes/page-modules.ts';
import { TabsPage } from './tabs.page.ts';

/**
 * Used by two routes, the empty path and `food-delivery-home`, so `app/tabs` and
 * `app/tabs/food-delivery-home` show the same page.
 */
const loadHome = () => import('../../pages/storefront/food-delivery-home/food-delivery-home.module.ts');
const loadShop = () => import('../../pages/shop/home/home.module.ts');

/**
 * Both empty paths need `pathMatch: 'full'`. An empty path is a prefix of any URL, so without it
 * the first child would also be tried for `app/tabs/search`.
 */
@NgModule({
  providers: [
    childRoutes([
      {
        path: 'tabs',
        component: TabsPage,
        children: [
          { path: '', pathMatch: 'full', loadChildren: () => loadNow(loadHome) },
          ...createRoutes({
            appmenu: () => import('../../pages/shell/appmenu/appmenu.module.ts'),
            categories: () =>
              import('../../pages/storefront/food-delivery-category-list/food-delivery-category-list.module.ts'),
            'food-delivery-home': loadHome,
            'food-delivery-order-list': () =>
              import('../../pages/orders/food-delivery-order-list/food-delivery-order-list.module.ts'),
            profile: () => import('../../pages/account/edit-profile/edit-profile.module.ts'),
            search: () => import('../../pages/storefront/food-delivery-search/food-delivery-search.module.ts'),
            // No list in `tabBars` has this path, so the page opens inside the tabs without a tab
            // of its own.
            servicehome: () => import('../../pages/booking/servicehome/servicehome.module.ts'),
          }),
        ],
      },
      { path: '', pathMatch: 'full', loadChildren: () => loadNow(loadShop) },
    ]),
  ],
})
export default class TabsModule {}
