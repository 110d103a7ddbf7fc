/*
 * Registers FoodDeliveryOrderCancellationModalPage under an empty path, which adds no segment to
 * the page's address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryOrderCancellationModalPage } from './food-delivery-order-cancellation-modal.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryOrderCancellationModalPage }])] })
export default class FoodDeliveryOrderCancellationModalPageModule {}
