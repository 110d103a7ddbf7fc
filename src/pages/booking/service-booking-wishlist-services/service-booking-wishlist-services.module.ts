/*
 * Makes the page with the wishlist's services the component of this module's one child route,
 * through `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingWishlistServicesPage } from './service-booking-wishlist-services.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingWishlistServicesPage }])] })
export default class ServiceBookingWishlistServicesPageModule {}
