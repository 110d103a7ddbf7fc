/*
 * Provides a single child route whose empty path shows AddRatingReviewPage, for routing through
 * the default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AddRatingReviewPage } from './add-rating-review.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AddRatingReviewPage }])] })
export default class AddRatingReviewPageModule {}
