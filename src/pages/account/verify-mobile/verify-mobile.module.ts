import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { VerifyMobilePage } from './verify-mobile.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: VerifyMobilePage }])] })
export default class VerifyMobilePageModule {}
