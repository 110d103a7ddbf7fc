/*
 * Supplies one child route with an empty path, which shows the provider's dashboard at the path
 * that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingDashboardPage } from './service-booking-dashboard.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingDashboardPage }])] })
export default class ServiceBookingDashboardPageModule {}
