/*
 * Provides a single child route whose empty path shows CategoryListPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CategoryListPage } from './category-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CategoryListPage }])] })
export default class CategoryListPageModule {}
