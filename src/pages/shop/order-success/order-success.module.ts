/*
 * Provides the route that shows `OrderSuccessPage` at the empty path below its parent.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { OrderSuccessPage } from './order-success.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: OrderSuccessPage }])] })
export default class OrderSuccessPageModule {}
