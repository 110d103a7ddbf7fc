/*
 * Routes the empty child path to the reply page, through the providers that childRoutes builds.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { TicketsResponseAddPage } from './tickets-response-add.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: TicketsResponseAddPage }])] })
export default class TicketsResponseAddPageModule {}
