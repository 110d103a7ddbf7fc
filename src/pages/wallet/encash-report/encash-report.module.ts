/*
 * Registers a child route with an empty path that shows the list of withdrawals.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { EncashReportPage } from './encash-report.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: EncashReportPage }])] })
export default class EncashReportPageModule {}
