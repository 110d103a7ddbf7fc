/*
 * Shows the page at the empty child path, so the importing route's path leads there.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SelectTopCategoryPage } from './select-top-category.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SelectTopCategoryPage }])] })
export default class SelectTopCategoryPageModule {}
