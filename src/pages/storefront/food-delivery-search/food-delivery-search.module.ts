/*
 * Serves `FoodDeliverySearchPage` at the empty child path of a default-exported module, below its
 * parent's route.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliverySearchPage } from './food-delivery-search.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliverySearchPage }])] })
export default class FoodDeliverySearchPageModule {}
