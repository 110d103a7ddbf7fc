/*
 * Shows the page at the empty child path, so the importing route's path leads there.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SuccessFailurePage } from './success-failure.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SuccessFailurePage }])] })
export default class SuccessFailurePageModule {}
