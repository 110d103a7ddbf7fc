import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SuccessFailurePage } from './success-failure.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SuccessFailurePage }])] })
export default class SuccessFailurePageModule {}
