/*
 * Maps the empty child path to the checkout page that asks for the addresses.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ShippingAddressPage } from './shipping-address.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ShippingAddressPage }])] })
export default class ShippingAddressPageModule {}
