/*
 * Supplies one child route with an empty path, which shows the customer's bookings at the path
 * that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingHistoryPage } from './service-booking-history.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingHistoryPage }])] })
export default class ServiceBookingHistoryPageModule {}
