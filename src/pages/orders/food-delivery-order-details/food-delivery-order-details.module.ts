import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryOrderDetailsPage } from './food-delivery-order-details.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryOrderDetailsPage }])] })
export default class FoodDeliveryOrderDetailsPageModule {}
