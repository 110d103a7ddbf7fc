/*
 * Makes the home page of the services the component of this module's one child route.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ServiceBookingHomePage } from './servicehome.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ServiceBookingHomePage }])] })
export default class ServiceBookingHomePageModule {}
