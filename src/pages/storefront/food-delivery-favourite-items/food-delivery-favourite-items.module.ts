/*
 * Routes the empty child path to the favourite products page; as a default export, the module can
 * be lazy-loaded without naming its class.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryFavouriteItemsPage } from './food-delivery-favourite-items.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryFavouriteItemsPage }])] })
export default class FoodDeliveryFavouriteItemsPageModule {}
