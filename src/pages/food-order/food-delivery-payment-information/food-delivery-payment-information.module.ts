import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryPaymentInformationPage } from './food-delivery-payment-information.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryPaymentInformationPage }])] })
export default class FoodDeliveryPaymentInformationPageModule {}
