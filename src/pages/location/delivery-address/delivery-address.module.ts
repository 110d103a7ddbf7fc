/*
 * Registers DeliveryAddressPage under an empty path, which adds no segment to the page's address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { DeliveryAddressPage } from './delivery-address.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: DeliveryAddressPage }])] })
export default class DeliveryAddressPageModule {}
