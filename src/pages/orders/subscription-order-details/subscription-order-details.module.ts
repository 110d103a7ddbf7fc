/*
 * Maps the empty child path to `SubscriptionOrderDetailsPage`, so that loading this module shows
 * the page.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionOrderDetailsPage } from './subscription-order-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionOrderDetailsPage }])] })
export default class SubscriptionOrderDetailsPageModule {}
