/*
 * Puts the payment page at the empty child path, directly under the path that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingPaymentPage } from './service-booking-payment.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingPaymentPage }])] })
export default class ServiceBookingPaymentPageModule {}
