/*
 * Supplies one child route with an empty path, which shows the providers near the customer at the
 * path that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingNearbyVendorsPage } from './service-booking-nearby-vendors.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingNearbyVendorsPage }])] })
export default class ServiceBookingNearbyVendorsPageModule {}
