import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryVendorDetailsReviewsPage } from './food-delivery-vendor-details-reviews.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryVendorDetailsReviewsPage }])] })
export default class FoodDeliveryVendorDetailsReviewsPageModule {}
