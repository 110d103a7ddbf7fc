import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TabsPage } from './tabs.page.ts';

/** The pages below /app/tabs. Most of them also have an address of their own, where a browser shows them. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: 'tabs',
        component: TabsPage,
        children: [{ path: 'appmenu', loadChildren: () => import('../../pages/shell/appmenu/appmenu.module.ts') }],
      },
    ]),
  ],
})
export default class TabsModule {}
