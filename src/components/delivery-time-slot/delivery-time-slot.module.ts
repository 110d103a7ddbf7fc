/*
 * Maps the empty child path to DeliveryTimeSlotPage, so the module's own route shows that page.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DeliveryTimeSlotPage } from './delivery-time-slot.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: DeliveryTimeSlotPage }])] })
export default class DeliveryTimeSlotPageModule {}
