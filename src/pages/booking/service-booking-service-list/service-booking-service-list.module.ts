/*
 * Registers the service list at the empty child path, so it opens at the path that loads this
 * module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingServiceListPage } from './service-booking-service-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingServiceListPage }])] })
export default class ServiceBookingServiceListPageModule {}
