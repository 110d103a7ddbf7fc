/*
 * Provides a single child route, whose empty path shows ProductDetailsPage at the parent's own
 * address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ProductDetailsPage } from './product-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ProductDetailsPage }])] })
export default class ProductDetailsPageModule {}
