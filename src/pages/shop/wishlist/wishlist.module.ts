/*
 * Maps the empty child path to the page with the customer's wishlist.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { WishlistPage } from './wishlist.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: WishlistPage }])] })
export default class WishlistPageModule {}
