/*
 * Maps the empty child path to the page that lists the food delivery's brands.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryBrandListPage } from './food-delivery-brand-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryBrandListPage }])] })
export default class FoodDeliveryBrandListPageModule {}
