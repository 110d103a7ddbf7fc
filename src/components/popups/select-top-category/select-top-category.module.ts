import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SelectTopCategoryPage } from './select-top-category.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SelectTopCategoryPage }])] })
export default class SelectTopCategoryPageModule {}
