import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingCartAddAddressPage } from './service-booking-cart-add-address.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingCartAddAddressPage }])] })
export default class ServiceBookingCartAddAddressPageModule {}
