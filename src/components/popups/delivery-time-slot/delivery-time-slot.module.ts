/*
 * Offers `DeliveryTimeSlotPage` at the empty child path; the class adds nothing of its own.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { DeliveryTimeSlotPage } from './delivery-time-slot.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: DeliveryTimeSlotPage }])] })
export default class DeliveryTimeSlotPageModule {}
