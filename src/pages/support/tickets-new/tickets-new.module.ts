/*
 * Routes the empty child path to the new ticket page, through the providers that childRoutes
 * builds.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { TicketsNewPage } from './tickets-new.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: TicketsNewPage }])] })
export default class TicketsNewPageModule {}
