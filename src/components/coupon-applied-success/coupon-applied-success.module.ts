/*
 * Maps the empty child path to CouponAppliedSuccessPage, which then shows at whatever route loads
 * the module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CouponAppliedSuccessPage } from './coupon-applied-success.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CouponAppliedSuccessPage }])] })
export default class CouponAppliedSuccessPageModule {}
