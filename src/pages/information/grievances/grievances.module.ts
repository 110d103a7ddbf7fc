import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { GrievancesPage } from './grievances.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: GrievancesPage }])] })
export default class GrievancesPageModule {}
