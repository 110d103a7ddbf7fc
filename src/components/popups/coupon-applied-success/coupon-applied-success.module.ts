/*
 * Offers `CouponAppliedSuccessPage` at the empty child path; the class adds nothing of its own.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CouponAppliedSuccessPage } from './coupon-applied-success.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CouponAppliedSuccessPage }])] })
export default class CouponAppliedSuccessPageModule {}
