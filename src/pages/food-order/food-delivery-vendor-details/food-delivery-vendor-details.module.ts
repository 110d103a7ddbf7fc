import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryVendorDetailsPage } from './food-delivery-vendor-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryVendorDetailsPage }])] })
export default class FoodDeliveryVendorDetailsPageModule {}
