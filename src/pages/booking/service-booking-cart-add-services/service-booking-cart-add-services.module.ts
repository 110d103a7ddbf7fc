import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';

/** The cart page shows this page as a modal, so the URL of this page leads to the cart page. */
@NgModule({
  providers: [childRoutes([{ path: '', pathMatch: 'full', redirectTo: '/service-booking-cart' }])],
})
export default class ServiceBookingCartAdditionalServicesPageModule {}
