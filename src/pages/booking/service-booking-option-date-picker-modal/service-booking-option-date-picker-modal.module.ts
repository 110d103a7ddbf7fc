/*
 * Registers the date picker page at the empty child path, so it opens at the path that loads this
 * module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingOptionDatePickerModalPage } from './service-booking-option-date-picker-modal.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingOptionDatePickerModalPage }])] })
export default class ServiceBookingOptionDatePickerModalPageModule {}
