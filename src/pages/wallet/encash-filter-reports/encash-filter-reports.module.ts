/*
 * Registers a child route with an empty path that shows the filter for withdrawals.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { EncashFilterReportsPage } from './encash-filter-reports.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: EncashFilterReportsPage }])] })
export default class EncashFilterReportsPageModule {}
