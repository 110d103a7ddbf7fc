/*
 * Default-exports a module whose one route shows NoAccessPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { NoAccessPage } from './no-access.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: NoAccessPage }])] })
export default class NoAccessPageModule {}
