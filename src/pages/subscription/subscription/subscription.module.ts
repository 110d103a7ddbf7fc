/*
 * Registers `SubscriptionPage` under the empty child path, so this module adds no path segment.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionPage } from './subscription.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionPage }])] })
export default class SubscriptionPageModule {}
