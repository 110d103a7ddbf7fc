/*
 * Makes the search page the route at the empty child path, directly under the path that loads this
 * module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingSearchPage } from './service-booking-search.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingSearchPage }])] })
export default class ServiceBookingSearchPageModule {}
