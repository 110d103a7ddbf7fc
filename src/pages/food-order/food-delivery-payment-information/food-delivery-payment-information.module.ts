/*
 * Shows the checkout page at the empty child path, which is the address of the parent route
 * itself.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryPaymentInformationPage } from './food-delivery-payment-information.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryPaymentInformationPage }])] })
export default class FoodDeliveryPaymentInformationPageModule {}
