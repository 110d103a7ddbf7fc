/*
 * Routes the empty child path to the home page; the default export suits a lazy import.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryHomePage } from './food-delivery-home.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryHomePage }])] })
export default class FoodDeliveryHomePageModule {}
