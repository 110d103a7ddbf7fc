import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FoodDeliverySearchPage } from './food-delivery-search.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: FoodDeliverySearchPage }])] })
export default class FoodDeliverySearchPageModule {}
