import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliveryHomePage } from './food-delivery-home.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliveryHomePage }])] })
export default class FoodDeliveryHomePageModule {}
