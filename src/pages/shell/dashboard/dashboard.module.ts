/*
 * Default-exports a module whose one route shows DashboardPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { DashboardPage } from './dashboard.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: DashboardPage }])] })
export default class DashboardPageModule {}
