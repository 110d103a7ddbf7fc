/*
 * Maps the empty child path to the page with the general shop's cart.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ShoppingCartPage } from './shopping-cart.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ShoppingCartPage }])] })
export default class ShoppingCartPageModule {}
