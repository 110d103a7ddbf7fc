/*
 * Offers `CouponsListPage` at the empty child path; the class itself holds no code.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CouponsListPage } from './coupons-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CouponsListPage }])] })
export default class CouponsListPageModule {}
