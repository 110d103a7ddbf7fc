/*
 * Maps the empty child path to DeliveryChargesPopupPage, which then shows at whatever route loads
 * the module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DeliveryChargesPopupPage } from './delivery-charges-popup.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: DeliveryChargesPopupPage }])] })
export default class DeliveryChargesPopupPageModule {}
