/*
 * Maps the empty child path to the page that lists a product's reviews.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ReviewListPage } from './review-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ReviewListPage }])] })
export default class ReviewListPageModule {}
