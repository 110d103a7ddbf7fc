/*
 * Offers `DeliveryChargesPopupPage` at the empty child path; the class adds nothing of its own.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { DeliveryChargesPopupPage } from './delivery-charges-popup.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: DeliveryChargesPopupPage }])] })
export default class DeliveryChargesPopupPageModule {}
