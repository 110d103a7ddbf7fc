/*
 * Serves `FoodDeliveryPreferredVendorPage` at the empty child path of a default-exported module,
 * so its parent route decides the address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryPreferredVendorPage } from './food-delivery-preferred-vendor.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryPreferredVendorPage }])] })
export default class FoodDeliveryPreferredVendorPageModule {}
