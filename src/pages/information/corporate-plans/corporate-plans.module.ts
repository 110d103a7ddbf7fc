import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CorporatePlansPage } from './corporate-plans.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CorporatePlansPage }])] })
export default class CorporatePlansPageModule {}
