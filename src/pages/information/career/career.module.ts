import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CareerPage } from './career.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CareerPage }])] })
export default class CareerPageModule {}
