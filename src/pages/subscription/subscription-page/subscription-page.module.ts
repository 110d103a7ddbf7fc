/*
 * Routes the empty child path to the subscription form and does nothing else.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionPagePage } from './subscription-page.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionPagePage }])] })
export default class SubscriptionPagePageModule {}
