/*
 * Routes the empty child path to the ticket list page, through the providers that childRoutes
 * builds.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { TicketsListPage } from './tickets-list.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: TicketsListPage }])] })
export default class TicketsListPageModule {}
