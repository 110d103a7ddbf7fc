/*
 * Routes the empty child path to the details of a subscription and does nothing else.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionReportDetailsPage } from './subscription-report-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionReportDetailsPage }])] })
export default class SubscriptionReportDetailsPageModule {}
