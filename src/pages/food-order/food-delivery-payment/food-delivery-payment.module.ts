import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryPaymentPage } from './food-delivery-payment.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryPaymentPage }])] })
export default class FoodDeliveryPaymentPageModule {}
