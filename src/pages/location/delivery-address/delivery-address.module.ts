import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DeliveryAddressPage } from './delivery-address.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: DeliveryAddressPage }])] })
export default class DeliveryAddressPageModule {}
