import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryNearByVendorPage } from './food-delivery-near-by-vendor.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryNearByVendorPage }])] })
export default class FoodDeliveryNearByVendorPageModule {}
