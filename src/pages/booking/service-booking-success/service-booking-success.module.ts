/*
 * Makes the booking success page the component of this module's one child route, through
 * `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingSuccessPage } from './service-booking-success.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingSuccessPage }])] })
export default class ServiceBookingSuccessPageModule {}
