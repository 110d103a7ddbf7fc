/*
 * Makes `OrderDetailTrackPage` the component of the empty child path, through `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { OrderDetailTrackPage } from './order-detail-track.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: OrderDetailTrackPage }])] })
export default class OrderDetailTrackPageModule {}
