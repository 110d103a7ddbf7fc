/*
 * Routes the module's empty child path to `PaymentPage`, using the providers that `childRoutes`
 * returns.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { PaymentPage } from './payment.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: PaymentPage }])] })
export default class PaymentPageModule {}
