/*
 * Maps the module's empty child path to the report page, so loading the module shows it.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AddMoneyReportPage } from './add-money-report.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AddMoneyReportPage }])] })
export default class AddMoneyReportPageModule {}
