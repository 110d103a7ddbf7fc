/*
 * Makes `OrderDetailsPage` the component of the empty child path, through `childRoutes`.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { OrderDetailsPage } from './order-details.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: OrderDetailsPage }])] })
export default class OrderDetailsPageModule {}
