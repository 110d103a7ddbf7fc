/*
 * Maps the module's empty child path to the filter page, so loading the module shows that page.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AddMeneyReportFilterPage } from './add-meney-report-filter.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AddMeneyReportFilterPage }])] })
export default class AddMeneyReportFilterPageModule {}
