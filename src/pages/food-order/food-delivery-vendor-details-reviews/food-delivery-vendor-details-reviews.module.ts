import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryVendorDetailsReviewsPage } from './food-delivery-vendor-details-reviews.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryVendorDetailsReviewsPage }])] })
export default class FoodDeliveryVendorDetailsReviewsPageModule {}
