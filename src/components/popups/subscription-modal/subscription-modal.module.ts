import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionModalPage } from './subscription-modal.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionModalPage }])] })
export default class SubscriptionModalPageModule {}
