/*
 * Routes the module's empty child path to `PaymentInformationPage`, using the providers that
 * `childRoutes` returns.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { PaymentInformationPage } from './payment-information.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: PaymentInformationPage }])] })
export default class PaymentInformationPageModule {}
