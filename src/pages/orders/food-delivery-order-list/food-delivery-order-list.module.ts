import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryOrderListPage } from './food-delivery-order-list.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryOrderListPage }])] })
export default class FoodDeliveryOrderListPageModule {}
