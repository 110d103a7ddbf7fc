import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionSuccessPagePage } from './subscription-success-page.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionSuccessPagePage }])] })
export default class SubscriptionSuccessPagePageModule {}
