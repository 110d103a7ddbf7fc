import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryShoppingCartPage } from './food-delivery-shopping-cart.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryShoppingCartPage }])] })
export default class FoodDeliveryShoppingCartPageModule {}
