/*
 * Maps the empty child path to CouponsListPage, so the module's own route shows it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CouponsListPage } from './coupons-list.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CouponsListPage }])] })
export default class CouponsListPageModule {}
