/*
 * Provides a single child route, whose empty path shows ProductListingPage at the parent's own
 * address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ProductListingPage } from './product-listing.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ProductListingPage }])] })
export default class ProductListingPageModule {}
