import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';

/** The services open as a modal; their own address leads to the cart, which opens them. */
@NgModule({
  providers: [childRoutes([{ path: '', pathMatch: 'full', redirectTo: '/service-booking-cart' }])],
})
export default class ServiceBookingCartAdditionalServicesPageModule {}
