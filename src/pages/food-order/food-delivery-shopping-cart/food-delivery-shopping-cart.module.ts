import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryShoppingCartPage } from './food-delivery-shopping-cart.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryShoppingCartPage }])] })
export default class FoodDeliveryShoppingCartPageModule {}
