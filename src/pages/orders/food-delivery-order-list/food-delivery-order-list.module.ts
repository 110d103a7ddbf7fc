/*
 * Makes the food delivery order list page the component of the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryOrderListPage } from './food-delivery-order-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryOrderListPage }])] })
export default class FoodDeliveryOrderListPageModule {}
