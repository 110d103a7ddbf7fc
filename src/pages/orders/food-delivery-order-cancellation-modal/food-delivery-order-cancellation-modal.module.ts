import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryOrderCancellationModalPage } from './food-delivery-order-cancellation-modal.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryOrderCancellationModalPage }])] })
export default class FoodDeliveryOrderCancellationModalPageModule {}
