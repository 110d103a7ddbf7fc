/*
 * Supplies one child route with an empty path, which shows the details of a booking at the path
 * that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingHistoryDetailsPage } from './service-booking-history-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingHistoryDetailsPage }])] })
export default class ServiceBookingHistoryDetailsPageModule {}
