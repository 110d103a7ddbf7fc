/*
 * Makes the food delivery order details page the component of the empty child path, through
 * `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryOrderDetailsPage } from './food-delivery-order-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryOrderDetailsPage }])] })
export default class FoodDeliveryOrderDetailsPageModule {}
