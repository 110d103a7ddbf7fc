import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SubscriptionReviewPagePage } from './subscription-review-page.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SubscriptionReviewPagePage }])] })
export default class SubscriptionReviewPagePageModule {}
