/*
 * Makes the provider's details page the component of this module's one child route, through
 * `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingVendorDetailsPage } from './service-booking-vendor-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingVendorDetailsPage }])] })
export default class ServiceBookingVendorDetailsPageModule {}
