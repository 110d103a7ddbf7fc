/*
 * Makes the list of providers the component of this module's one child route, through
 * `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingVendorListPage } from './service-booking-vendor-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingVendorListPage }])] })
export default class ServiceBookingVendorListPageModule {}
