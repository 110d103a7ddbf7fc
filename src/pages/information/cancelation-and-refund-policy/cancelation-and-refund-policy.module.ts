import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CancelationAndRefundPolicyPage } from './cancelation-and-refund-policy.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CancelationAndRefundPolicyPage }])] })
export default class CancelationAndRefundPolicyPageModule {}
