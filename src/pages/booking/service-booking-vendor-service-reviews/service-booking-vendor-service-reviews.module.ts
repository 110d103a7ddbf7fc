/*
 * Makes the page with all reviews of a provider the component of this module's one child route,
 * through `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingVendorServiceReviewsPage } from './service-booking-vendor-service-reviews.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingVendorServiceReviewsPage }])] })
export default class ServiceBookingVendorServiceReviewsPageModule {}
