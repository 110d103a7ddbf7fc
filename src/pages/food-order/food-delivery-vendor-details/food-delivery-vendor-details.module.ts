import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryVendorDetailsPage } from './food-delivery-vendor-details.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryVendorDetailsPage }])] })
export default class FoodDeliveryVendorDetailsPageModule {}
