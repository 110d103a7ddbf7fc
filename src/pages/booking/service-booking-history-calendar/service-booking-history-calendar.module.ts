/*
 * Supplies one child route with an empty path, which shows the calendar for moving a booking at
 * the path that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingHistoryCalendarPage } from './service-booking-history-calendar.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingHistoryCalendarPage }])] })
export default class ServiceBookingHistoryCalendarPageModule {}
