/*
 * Routes the empty child path to the ticket details page, through the providers that childRoutes
 * builds.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { TicketsDetailsPage } from './tickets-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: TicketsDetailsPage }])] })
export default class TicketsDetailsPageModule {}
