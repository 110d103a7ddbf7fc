/*
 * Makes `SubscriptionHistoryPage` the component for the empty path among the routes that this
 * module provides.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionHistoryPage } from './subscription-history.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionHistoryPage }])] })
export default class SubscriptionHistoryPageModule {}
