/*
 * Provides a single child route, whose empty path shows ProductFilterPage at the parent's own
 * address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ProductFilterPage } from './product-filter.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ProductFilterPage }])] })
export default class ProductFilterPageModule {}
