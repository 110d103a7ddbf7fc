/*
 * Routes the empty child path to the cancellation page; the default export allows an import
 * without the class name.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { CancelServiceBookingPage } from './cancel-service-booking.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: CancelServiceBookingPage }])] })
export default class CancelServiceBookingPageModule {}
