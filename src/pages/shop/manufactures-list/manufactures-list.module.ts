/*
 * Provides the route that shows `ManufacturesListPage` at the empty path below its parent.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ManufacturesListPage } from './manufactures-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ManufacturesListPage }])] })
export default class ManufacturesListPageModule {}
