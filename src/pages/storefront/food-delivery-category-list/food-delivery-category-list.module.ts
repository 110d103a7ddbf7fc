/*
 * Routes the empty child path to the category list page; as a default export, the module can be
 * lazy-loaded without naming its class.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FoodDeliveryCategoryListPage } from './food-delivery-category-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FoodDeliveryCategoryListPage }])] })
export default class FoodDeliveryCategoryListPageModule {}
