/*
 * Serves the booking options page at the empty child path, directly under the path that loads this
 * module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingOptionsPage } from './service-booking-options.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingOptionsPage }])] })
export default class ServiceBookingOptionsPageModule {}
